import { booleanAttribute, ChangeDetectionStrategy, Component, input } from '@angular/core';
import { type Text } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent, type IconName } from '@kavo/ui/icon/icon.component';

/**
 * Settings that belong together. What is marked `kavoCardOption` stands at the end of the head: a switch for all of it,
 * or the way out of a dialog.
 *   <kavo-card icon="group" title="ADMIN_DASHBOARD.GROUP.new"><button kavoCardOption>…</button>…</kavo-card>
 */
@Component({
  selector: 'kavo-card',
  imports: [IconComponent, TranslatePipe],
  template: `
    <header>
      <kavo-icon [name]="icon()" />
      <h2>
        <span [attr.id]="headingId()">{{ title() | translate }}</span>
      </h2>
      <ng-content select="[kavoCardOption]" />
    </header>
    <ng-content />
  `,
  styles: `
    :host {
      --field-ground: var(--surface);

      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 20px;
      max-width: 30rem;
      padding: 24px;
      border-radius: var(--radius-dialog);
      background: var(--surface);
    }

    :host(.bordered) {
      box-shadow: 0 0 0 1px var(--gray-200);
    }

    header {
      display: flex;
      align-items: center;
      gap: 12px;
      min-height: 32px;
    }

    kavo-icon {
      color: var(--gray-500);
    }

    h2 {
      flex: 1;
      min-width: 0;
      font: var(--font-title);
      letter-spacing: -0.01em;
      overflow-wrap: anywhere;
    }
  `,
  host: { '[class.bordered]': 'bordered()', '[attr.title]': 'null' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CardComponent {
  readonly icon = input.required<IconName>();
  readonly title = input.required<Text>();
  readonly bordered = input(true, { transform: booleanAttribute });
  /** For what is named by the title. */
  readonly headingId = input<string>();
}
