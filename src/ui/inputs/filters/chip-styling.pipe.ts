import { Pipe, type PipeTransform } from '@angular/core';
import { CHIP_COLORS, type ChipConfig } from './chip-config';

/** The classes that make a chip look as its settings say. */
@Pipe({ name: 'chipStyling' })
export class ChipStylingPipe implements PipeTransform {
  transform(chip: ChipConfig): string {
    const colors = [
      ['bg', chip.fillColor],
      ['border', chip.borderColor],
      ['text', chip.textColor],
      ['icon', chip.iconColor],
    ];
    return [
      ...colors
        .filter(([, color]) => CHIP_COLORS.some((known) => known === color))
        .map(([part, color]) => `${part}-${color}`),
      chip.callback ? 'chip--kavo-hover' : 'disable-hover-focus',
      chip.user && 'chip-p-l-avatar',
      chip.matIcon && 'chip-p-l-icon',
    ]
      .filter(Boolean)
      .join(' ');
  }
}
