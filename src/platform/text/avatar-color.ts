const avatarColors = ['green', 'pink', 'orange', 'purple', 'red', 'yellow', 'blue'] as const;

type AvatarColor = (typeof avatarColors)[number];

/** The colour behind a person's initials: always the same for the same letters. */
export function avatarColor(letters: string): AvatarColor {
  const sum = (letters.charCodeAt(0) || 0) + (letters.charCodeAt(1) || 0);
  return avatarColors[sum % avatarColors.length] ?? avatarColors[0];
}
