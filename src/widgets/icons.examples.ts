/*
 * Draws the icons listed in icons.json in a grid, each with its name below it. An entry added to
 * that JSON appears here without a change to this code.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { IconComponent, type IconName } from '@kavo/ui/icon/icon.component';
import icons from '@kavo/ui/icon/icons.json';

@Component({
  selector: 'kavo-icons-examples',
  imports: [IconComponent],
  template: `
    @for (name of names; track name) {
      <figure><kavo-icon [name]="name" />{{ name }}</figure>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(120px, 1fr));
      gap: 16px;
    }

    figure {
      display: grid;
      justify-items: center;
      gap: 4px;
      color: var(--text-medium);
      font: var(--font-caption);
      overflow-wrap: anywhere;
      text-align: center;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class IconsExamples {
  /**
   * Object.keys gives plain strings, hence the cast to the type that the icon's input takes. Keys
   * of an object are unique, as the tracking by name in the template needs.
   */
  protected readonly names = Object.keys(icons) as IconName[];
}
