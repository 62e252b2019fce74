/** The one scale of avatars, in px. */
export const AVATAR_SIZES = {
  'xx-small': 24,
  'x-small': 28,
  small: 32,
  medium: 40,
  large: 48,
  'x-large': 64,
  'xx-large': 144,
} as const;

export type AvatarSize = keyof typeof AVATAR_SIZES;

/** The picture that is fetched for it. */
export const avatarSrcKey = (size: AvatarSize) => (AVATAR_SIZES[size] > 48 ? 'x288' : 'x96');
