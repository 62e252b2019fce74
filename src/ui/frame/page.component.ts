import { ChangeDetectionStrategy, Component, contentChild, input } from '@angular/core';
import { ContentComponent } from './content.component';

/**
 * A screen, or a dialog that fills one: the bar takes as much of it as it needs, the content scrolls below.
 *   <kavo-page><kavo-top-bar>…</kavo-top-bar><kavo-content>…</kavo-content><kavo-footer-navigation /></kavo-page>
 */
@Component({
  selector: 'kavo-page',
  template: `<ng-content />`,
  styles: `
    :host {
      isolation: isolate;
      position: relative;
      display: flex;
      flex-direction: column;
      width: 100%;
      height: var(--page-height, calc(100 * var(--vh)));
      background: var(--bg-1);
    }

    :host(.bg-black) {
      background: #000;
    }

    :host(.bg-ground) {
      background: var(--bg-2);
    }

    :host(.bg-default) {
      background: url('/assets/img/backgrounds/Bubble_Pattern.svg') center / cover no-repeat var(--bg-1);
    }
  `,
  host: { '[class]': 'backgroundSetting()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PageComponent {
  /** White under rows and forms, the ground under cards, black around pictures; the default one has a pattern. */
  readonly backgroundSetting = input<'bg-white' | 'bg-ground' | 'bg-black' | 'bg-default'>('bg-white');

  private readonly content = contentChild(ContentComponent, { descendants: true });

  /** For the composer at the foot: what is read stays in sight while it grows. */
  footerHeightChange(height: number): void {
    this.content()?.footerInputElementChanged(height);
  }
}
