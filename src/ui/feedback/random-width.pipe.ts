/*
 * Turns a range and a unit into a random CSS length.
 */
import { Pipe, type PipeTransform } from '@angular/core';

export interface RandomWidthConfig {
  minWidth: number;
  maxWidth: number;
  unit: string;
}

/** Lets placeholders look like lines of text. */
@Pipe({ name: 'randomWidth' })
export class RandomWidthPipe implements PipeTransform {
  /**
   * Rounded down: for 50 to 80, a random 0.99 gives 79.7 and so 79.
   */
  transform({ minWidth, maxWidth, unit }: RandomWidthConfig): string {
    return Math.floor(Math.random() * (maxWidth - minWidth) + minWidth) + unit;
  }
}
