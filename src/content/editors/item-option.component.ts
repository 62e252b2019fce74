import { booleanAttribute, ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { type Text } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent, type IconName } from '@kavo/ui/icon/icon.component';

/** A setting of what is being written: a line that opens a dialog, and takes away what was chosen there. */
@Component({
  selector: 'kavo-item-option',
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
    :host {
      position: relative;
      display: block;
    }

    .invalid span {
      color: var(--warn);
    }

    .setting:has(+ .icon-btn) {
      padding-inline-end: 64px;
    }

    .icon-btn {
      position: absolute;
      inset-block: 0;
      inset-inline-end: -12px;
      margin-block: auto;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ItemOptionComponent {
  readonly icon = input.required<IconName>();
  /** What it sets. */
  readonly label = input.required<Text>();
  readonly isInvalid = input(false);
  readonly canRemove = input(false, { transform: booleanAttribute });
  readonly opened = output();
  readonly removed = output();
}
