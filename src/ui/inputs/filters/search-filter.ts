import { type TranslatedText } from '@kavo/translations/text-key';
import { type IconName } from '../../icon/icon.component';

/** One of the chips that narrow a search. */
export interface SearchFilter {
  filter: string;
  text: TranslatedText;
  img?: string;
  /** What the picture says to those who don't see it. */
  imgText?: TranslatedText;
  matIcon?: IconName;
  isSelected?: boolean;
}
