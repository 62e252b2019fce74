import { ChangeDetectionStrategy, Component, ElementRef, inject, input } from '@angular/core';
import { type User } from '@kavo/model/users/user';
import { stopEvent } from '@kavo/platform/page/stop-event';
import { UserSummaryComponent } from './user-summary.component';

/** A row to tick, in a list with the role of a listbox. The host listens to its clicks and sets the tick. */
@Component({
  selector: 'kavo-user-select-item',
  imports: [UserSummaryComponent],
  template: `
    <kavo-user-summary
      [class.disabled]="disabled()"
      [user]="user()"
      [mark]="isAdmin() ? 'Admin' : undefined"
    />
    <input type="checkbox" class="tick" inert [checked]="checked()" [disabled]="disabled()" />
  `,
  styles: `
    :host([aria-selected='true']) {
      --row: var(--ground, var(--bg-1));
    }

    :host:focus-visible {
      outline-offset: -2px;
    }
  `,
  host: {
    class: 'row user-item',
    '[class.disabled]': 'disabled()',
    role: 'option',
    tabindex: '0',
    '[attr.aria-selected]': 'checked() && !disabled()',
    '[attr.aria-disabled]': 'disabled()',
    '(keydown.enter)': 'press($event)',
    '(keydown.space)': 'press($event)',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UserSelectItemComponent {
  readonly user = input.required<User | null | undefined>();
  readonly checked = input(false);
  readonly isAdmin = input(false);
  readonly disabled = input(false);

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    // While the event comes down: the host's own listener on this element must not hear of it.
    this.element.addEventListener('click', (event) => this.disabled() && stopEvent(event), { capture: true });
  }

  protected press(event: Event): void {
    stopEvent(event);
    this.element.click();
  }
}
