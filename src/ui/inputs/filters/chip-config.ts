import { type User } from '@kavo/model/users/user';
import { type IconName } from '../../icon/icon.component';

export const CHIP_COLORS = [
  'transparent',
  'success',
  'warn',
  'gray-200',
  'gray-500',
  'white',
  'black',
] as const;

type ChipColor = (typeof CHIP_COLORS)[number];

export interface ChipConfig {
  text: string;
  textColor?: ChipColor;
  borderColor?: ChipColor;
  fillColor?: ChipColor;
  iconColor?: ChipColor;
  /** The address of a picture before the text. */
  img?: string;
  /** What the picture says to those who don't see it. */
  imgText?: string;
  matIcon?: IconName;
  /** Shown by the avatar before the text. */
  user?: User;
  isSelected?: boolean;
  /** A chip without it is a label. */
  callback?: () => void;
}
