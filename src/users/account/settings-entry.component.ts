import { booleanAttribute, ChangeDetectionStrategy, Component, input } from '@angular/core';
import { type Text } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent, type IconName } from '@kavo/ui/icon/icon.component';

/**
 * A row that opens or does something; the page listens to clicks on the element. An avatar takes the place of the
 * icon, a badge stands at the end, anything else is a second line.
 */
@Component({
  selector: 'kavo-settings-entry',
  imports: [IconComponent, TranslatePipe],
  template: `
    <button type="button" class="row" [class.danger]="danger()">
      <ng-content select="kavo-user-avatar">
        <span class="lead"><kavo-icon [class.way]="icon() === 'logout'" [name]="icon()" /></span>
      </ng-content>
      <span class="texts">
        <span class="first"
          ><span>{{ label() | translate }}</span></span
        >
        <span class="more"><ng-content /></span>
      </span>
      <ng-content select="kavo-count-badge" />
      @if (hasArrow()) {
        <kavo-icon class="way arrow" name="chevron_right" />
      }
    </button>
  `,
  styles: `
    :host {
      display: block;
    }

    .first {
      overflow-wrap: anywhere;
    }

    .more {
      display: block;
      color: var(--text-medium);
      font: var(--font-small);
    }

    .arrow {
      color: var(--gray-500);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SettingsEntryComponent {
  readonly label = input.required<Text>();
  readonly icon = input<IconName>('info');
  /** It opens another page. */
  readonly hasArrow = input(false, { transform: booleanAttribute });
  readonly danger = input(false, { transform: booleanAttribute });
}
