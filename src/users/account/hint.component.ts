import { ChangeDetectionStrategy, Component } from '@angular/core';
import { IconComponent } from '@kavo/ui/icon/icon.component';

/** An info icon that tells more when it is pointed at, tapped or reached by the keyboard. */
@Component({
  selector: 'kavo-hint',
  imports: [IconComponent],
  template: `
    <button type="button" class="icon-btn small">
      <kavo-icon name="info" />
      <span class="tip"><ng-content /></span>
    </button>
  `,
  styles: `
    :host {
      position: relative;
      display: inline-block;
      vertical-align: middle;
    }

    .icon-btn {
      margin-block: -8px;
      color: inherit;
      font: inherit;
    }

    kavo-icon {
      font-size: 16px;
    }

    .tip {
      position: absolute;
      bottom: 100%;
      inset-inline-start: 50%;
      z-index: 1;
      width: max-content;
      max-width: min(240px, 50vw);
      padding: 8px 12px;
      border-radius: 8px;
      background: var(--gray-700);
      color: var(--white);
      font: var(--font-small);
      opacity: 0;
      pointer-events: none;
      translate: -50%;
      transition: opacity var(--motion-enter);

      &:dir(rtl) {
        translate: 50%;
      }
    }

    :is(:focus, :hover) > .tip {
      opacity: 1;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HintComponent {}
