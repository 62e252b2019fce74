import { type AbstractControl, type ValidatorFn, Validators } from '@angular/forms';
import { type PasswordPolicy } from './account-management.service';

/** What counts as special in a new password, in the order in which people are told. */
const SPECIAL_CHARACTERS = `'"@_!#$%^&*()<>?/|+}{~:][`;

export const getSpecialCharacters = (): string[] => [...SPECIAL_CHARACTERS];

const needs =
  (error: string, isKnown: (character: string) => boolean): ValidatorFn =>
  ({ value }: AbstractControl<string>) =>
    [...value].some(isKnown) ? null : { [error]: true };

/* The identity server knows no letters and digits but these. */
export const validateUppercase = needs('uppercase', (character) => /[A-Z]/.test(character));
export const validateLowercase = needs('lowercase', (character) => /[a-z]/.test(character));
export const validateDigit = needs('digit', (character) => /[0-9]/.test(character));
export const validateSpecial = needs('special', (character) => SPECIAL_CHARACTERS.includes(character));

export function validatorsOf(policy: PasswordPolicy): ValidatorFn[] {
  return [
    Validators.required,
    Validators.minLength(policy.minimum_length),
    ...(policy.uppercase_required ? [validateUppercase] : []),
    ...(policy.lowercase_required ? [validateLowercase] : []),
    ...(policy.special_character_required ? [validateSpecial] : []),
    ...(policy.digit_required ? [validateDigit] : []),
  ];
}

/** For the new password and its repetition, which takes the mark. */
export const passwordEqualityValidator: ValidatorFn = (group) => {
  const confirm = group.get('confirm');
  const error = group.get('new')?.value === confirm?.value ? null : { notEqual: true };
  confirm?.setErrors(error);
  return error;
};
