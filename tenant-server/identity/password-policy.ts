/** What a new password must have. */
export type PasswordPolicy = {
  minimum_length: number;
  uppercase_required: boolean;
  lowercase_required: boolean;
  digit_required: boolean;
  special_character_required: boolean;
};

export type PasswordError = { errorMessage: string; params?: string[] };

/**
 * The order is the order of reporting: where upper case and digits are both required, "lyon" is
 * refused for the upper case. Only ASCII letters count, so "Ä" satisfies neither letter rule.
 */
const characters = [
  ['uppercase_required', /[A-Z]/, 'invalidPasswordMinUpperCaseCharsMessage'],
  ['lowercase_required', /[a-z]/, 'invalidPasswordMinLowerCaseCharsMessage'],
  ['digit_required', /[0-9]/, 'invalidPasswordMinDigitsMessage'],
  ['special_character_required', /['"@_!#$%^&*()<>?/|+}{~:\][]/, 'invalidPasswordMinSpecialCharsMessage'],
] as const;

/** The first rule that the password breaks. */
export function findViolation(password: string, policy: PasswordPolicy): PasswordError | undefined {
  if (password.length < policy.minimum_length) {
    return { errorMessage: 'invalidPasswordMinLengthMessage', params: [String(policy.minimum_length)] };
  }
  // A rule that the policy switches off is skipped, and with nothing broken the result is
  // undefined.
  const broken = characters.find(([rule, pattern]) => policy[rule] && !pattern.test(password));
  return broken && { errorMessage: broken[2] };
}
