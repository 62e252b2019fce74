import { ChangeDetectionStrategy, Component, input, model } from '@angular/core';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { type Text } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent, type IconName } from '../icon/icon.component';

export interface Tab {
  id: string;
  label: Text;
  /** Stands for the label, which is only spoken then. */
  icon?: IconName;
  count?: number;
  disabled?: boolean;
}

/** Tabs of a page that has one address for all of them. Arrow keys choose, Tab goes on to what the page shows. */
@Component({
  selector: 'kavo-tabs',
  imports: [IconComponent, L10nNumberPipe, TranslatePipe],
  template: `
    <div role="tablist" class="tab-bar" [class.centred]="centred()" [attr.aria-label]="label() | translate">
      @for (tab of tabs(); track tab.id) {
        <button
          type="button"
          role="tab"
          [disabled]="tab.disabled"
          [attr.aria-selected]="tab.id === chosen()"
          [tabIndex]="tab.id === chosen() ? 0 : -1"
          (click)="chosen.set(tab.id)"
          (keydown)="choose($event, $index)"
        >
          @if (tab.icon; as icon) {
            <kavo-icon class="s" [name]="icon" />
          }
          <span [class.sr]="tab.icon">{{ tab.label | translate }}</span>
          @if (tab.count !== undefined) {
            <span>{{ tab.count | l10nNumber }}</span>
          }
        </button>
      }
    </div>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TabsComponent {
  /** What they are about, for those who hear them. */
  readonly label = input.required<Text>();
  readonly tabs = input.required<readonly Tab[]>();
  readonly chosen = model.required<string>();
  readonly centred = input(false);

  protected choose(event: KeyboardEvent, index: number): void {
    const count = this.tabs().length;
    const places: Partial<Record<string, number>> = {
      ArrowLeft: (index + count - 1) % count,
      ArrowRight: (index + 1) % count,
      Home: 0,
      End: count - 1,
    };
    const place = places[event.key];
    const next = place === undefined ? undefined : this.tabs()[place];
    if (next && !next.disabled) {
      event.preventDefault();
      this.chosen.set(next.id);
      const button = event.currentTarget as HTMLElement;
      (button.parentElement?.children[place ?? 0] as HTMLElement).focus();
    }
  }
}
