import { ChangeDetectionStrategy, Component } from '@angular/core';

/** The soft shadow of all pictures. Their light comes from the upper left. */
@Component({
  selector: 'filter[kavo-drop-shadow]',
  template: `<svg:feDropShadow dx="5.669" dy="11.339" stdDeviation="22.677" flood-opacity=".16" />`,
  host: { filterUnits: 'userSpaceOnUse', x: '-70', y: '-70', width: '732', height: '840' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DropShadowComponent {}
