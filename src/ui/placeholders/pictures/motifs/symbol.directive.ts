import { Directive, input } from '@angular/core';
import { iconAddress, type IconName } from '../../../icon/icon.component';

/** One of the app's icons as a part of a drawing. */
@Directive({
  selector: 'use[kavoSymbol]',
  host: { '[attr.href]': 'iconAddress(kavoSymbol())' },
})
export class SymbolDirective {
  readonly kavoSymbol = input.required<IconName>();

  protected readonly iconAddress = iconAddress;
}
