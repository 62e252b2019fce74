import {
  afterRenderEffect,
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  linkedSignal,
  output,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { KeycloakFacade } from '@kavo/core/sign-in/keycloak.facade';
import { ifNormalUser, type User } from '@kavo/model/users/user';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent } from '../icon/icon.component';
import { UserAvatarComponent } from './user-avatar.component';

/** The people chosen so far, the newest in sight; a click takes one out again. */
@Component({
  selector: 'kavo-avatar-bubbles-bar',
  imports: [IconComponent, TranslatePipe, UserAvatarComponent],
  template: `
    @if (isCurrentUserShown() && currentUser(); as user) {
      <span class="bubble">
        <kavo-user-avatar [user]="user" />
        <span class="cut">{{ 'SYSTEM.you' | translate }}</span>
      </span>
    }
    @for (user of others(); track user.id) {
      <button
        type="button"
        class="bubble"
        [animate.enter]="isFilled() ? 'grow-in' : ''"
        animate.leave="fade-out"
        [disabled]="!isDeleteIconVisible()"
        (click)="userRemoved.emit(user)"
      >
        <kavo-user-avatar [user]="user" />
        <span class="cut">{{ firstName(user) }}</span>
        @if (isDeleteIconVisible()) {
          <span class="remove"><kavo-icon class="xs" name="close" /></span>
        }
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      gap: 4px;
      min-height: 100px;
      padding: 12px 14px;
      overflow: auto hidden;
      scrollbar-width: none;
    }

    :host(.wrap) {
      flex-wrap: wrap;
      justify-content: center;
    }

    :host(.divided) {
      border-bottom: 1px solid var(--gray-200);
    }

    :host(.empty) {
      display: none;
    }

    .bubble {
      position: relative;
      flex: none;
      display: grid;
      justify-items: center;
      align-content: start;
      gap: 4px;
      width: 68px;
      padding-top: 4px;
      border-radius: var(--radius-control);
      color: var(--text-medium);
      font: var(--font-small);
    }

    .cut {
      max-width: 100%;
    }

    .remove {
      position: absolute;
      top: 0;
      inset-inline-end: 6px;
      display: grid;
      place-items: center;
      width: 20px;
      height: 20px;
      border-radius: 50%;
      background: var(--gray-200);
      box-shadow: 0 0 0 2px var(--bg-1);
      color: var(--gray-600);
      transition: scale var(--motion-hover);
    }

    @media (hover: hover) {
      .bubble:hover > .remove {
        scale: 1.1;
      }
    }
  `,
  host: {
    '[class.wrap]': 'wrapItems()',
    '[class.divided]': 'showBottomDivider()',
    '[class.empty]': '!others().length && !(isCurrentUserShown() && currentUser())',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AvatarBubblesBarComponent {
  readonly users = input.required<readonly User[]>();
  readonly wrapItems = input(false, { transform: booleanAttribute });
  readonly showBottomDivider = input(false, { transform: booleanAttribute });
  readonly isDeleteIconVisible = input(true);
  readonly isCurrentUserShown = input(true);
  readonly userRemoved = output<User>();

  private readonly userId = inject(KeycloakFacade).getId();
  protected readonly currentUser = toSignal(inject(UsersFacade).getUserById(this.userId));
  protected readonly others = computed(() => this.users().filter(({ id }) => id !== this.userId));
  /** Those who are there from the beginning stand there at once. */
  protected readonly isFilled = linkedSignal<readonly User[], boolean>({
    source: this.users,
    computation: (users, previous) => !!previous || users.length < 2,
  });
  protected readonly firstName = (user: User) => ifNormalUser(user, ({ firstName }) => firstName, '');

  constructor() {
    const bar = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterRenderEffect(() => {
      this.others();
      const end = getComputedStyle(bar).direction === 'rtl' ? -bar.scrollWidth : bar.scrollWidth;
      bar.scrollTo({ left: end, behavior: 'smooth' });
    });
  }
}
