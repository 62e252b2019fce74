import { booleanAttribute, ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { type Text } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent, type IconName } from '@kavo/ui/icon/icon.component';

/** A setting of the post that is being written: a line that opens a dialog, and takes away what was chosen there. */
@Component({
  selector: 'kavo-post-option',
  imports: [IconComponent, TranslatePipe],
  template: `
    <button type="button" class="setting" [class.invalid]="isInvalid()" (click)="opened.emit()">
      <kavo-icon [name]="icon()" /><span><ng-content /></span>
    </button>
    @if (canRemove()) {
      <button
        type="button"
        class="icon-btn"
        [attr.aria-label]="('GLOBAL.REMOVE' | translate) + ': ' + (label() | translate)"
        (click)="removed.emit()"
      >
        <kavo-icon name="close" />
      </button>
    }
  `,
  styles: `
    /* It reaches out to the edges of the dialog, its content keeps the line. */
    :host {
      display: flex;
      align-items: center;
      margin-inline: calc(-1 * var(--inset));
      padding-inline-end: 12px;
    }

    .setting {
      flex: 1;
      display: flex;
      align-items: center;
      gap: 16px;
      min-height: 56px;
      padding: 8px var(--inset);
      font: var(--font-strong);

      &:focus-visible {
        outline-offset: -4px;
      }
    }

    .setting kavo-icon {
      color: var(--gray-500);
    }

    .invalid span {
      color: var(--warn);
    }

    :host(:active) {
      background: var(--gray-200);
    }

    @media (hover: hover) {
      :host(:hover) {
        background: var(--gray-100);
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PostOptionComponent {
  readonly icon = input.required<IconName>();
  /** What it sets. */
  readonly label = input.required<Text>();
  readonly isInvalid = input(false);
  readonly canRemove = input(false, { transform: booleanAttribute });
  readonly opened = output();
  readonly removed = output();
}
