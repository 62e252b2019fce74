import { Pipe, type PipeTransform } from '@angular/core';
import { type MenuItem } from '@kavo/model/menu-items/menu-item';

/** Darkens a picture towards its foot, where the text stands. */
export const shade = (strength: number) =>
  `linear-gradient(to bottom, rgba(0, 0, 0, 0), rgba(0, 0, 0, ${strength}))`;

/** The background of an entry's card, if it has one; the doors of the advent calendar have pictures of their own. */
@Pipe({ name: 'backgroundImageStyle' })
export class BackgroundImageStylePipe implements PipeTransform {
  transform(
    { backgroundFile, textStyle }: Pick<MenuItem, 'backgroundFile' | 'textStyle'>,
    startDate?: string,
  ): string | undefined {
    const source = backgroundFile?.srcSet.x288;
    if (startDate) {
      const day = new Date(startDate).getDate();
      return `${shade(0.2)}, url("${source ?? `/assets/advent-menu-items/advent-day-${day}.png`}")`;
    }
    const picture = source && `url("${source}")`;
    return picture && textStyle === 'whiteTextBlackGradient' ? `${shade(0.8)}, ${picture}` : picture;
  }
}
