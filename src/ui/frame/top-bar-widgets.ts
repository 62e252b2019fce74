import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent, type IconName } from '../icon/icon.component';

/** Draws the back button; what a click does is up to the screen, which listens to the element. */
@Component({
  selector: 'kavo-top-bar-back-button-widget',
  imports: [IconComponent, TranslatePipe],
  template: `
    <button
      type="button"
      class="icon-btn accent"
      [attr.aria-label]="(matIcon() === 'close' ? 'SPOKEN.close' : 'SPOKEN.back') | translate"
    >
      <kavo-icon class="way" [name]="matIcon()" />
    </button>
    @if ((counter() ?? 0) > 0) {
      <span class="count num">{{ counter() }}</span>
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      color: var(--theme-color-primary-text);
    }

    .count {
      margin-inline: -6px 8px;
      font: var(--font-strong);
    }
  `,
  host: { '[class.step-back]': "matIcon() === 'arrow_back'" },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TopBarBackButtonWidgetComponent {
  readonly matIcon = input<IconName>('arrow_back');
  /** The number beside the arrow, such as that of unread chats. */
  readonly counter = input<number>();
}

@Component({
  selector: 'kavo-top-bar-title-widget',
  template: `<ng-content />`,
  styles: `
    :host {
      display: block;
      padding-inline: 8px;
      overflow: hidden;
      font: var(--font-title);
      letter-spacing: -0.01em;
      overflow-wrap: anywhere;
      hyphens: auto;
    }

    /* Two lines are what the bar has room for. */
    @supports (-webkit-line-clamp: 2) {
      :host {
        display: -webkit-box;
        -webkit-box-orient: vertical;
        -webkit-line-clamp: 2;
      }
    }

    @media (max-width: 374px) {
      :host {
        font: var(--font-heading);
      }

      :host-context(kavo-top-bar:has(.btn)) {
        padding-inline-end: 4px;
      }
    }
  `,
  host: { role: 'heading', 'aria-level': '1' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TopBarTitleWidgetComponent {}

/** Takes the title's place while things are being selected. */
@Component({
  selector: 'kavo-top-bar-selected-counter',
  imports: [TopBarTitleWidgetComponent, TranslatePipe],
  template: `
    <kavo-top-bar-title-widget aria-live="polite">{{
      'TOPBAR.selectedCount' | translate: { count: count() }
    }}</kavo-top-bar-title-widget>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TopBarSelectedCounterComponent {
  readonly count = input(0);
}

/** Runs along the bar's edge, once something has taken longer than a moment. */
@Component({
  selector: 'kavo-top-bar-progress-widget',
  template: '',
  styles: `
    :host {
      position: absolute;
      inset: 100% 0 auto;
      height: 4px;
      overflow: hidden;
      background: var(--gray-200);
      animation: appear 200ms 800ms backwards;
    }

    :host::before {
      content: '';
      display: block;
      width: 40%;
      height: 100%;
      background: var(--theme-color-secondary-text);
      animation: run 1.4s ease-in-out infinite;
    }

    @keyframes appear {
      from {
        opacity: 0;
      }
    }

    @keyframes run {
      from {
        transform: translateX(-100%);
      }

      to {
        transform: translateX(250%);
      }
    }

    @media (prefers-reduced-motion: reduce) {
      :host::before {
        width: 100%;
        animation: none;
      }
    }
  `,
  host: { role: 'progressbar' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TopBarProgressWidgetComponent {}
