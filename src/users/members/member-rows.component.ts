import { ChangeDetectionStrategy, Component, inject, input, output } from '@angular/core';
import { type DeletedUser } from '@kavo/model/users/user';
import { stopEvent } from '@kavo/platform/page/stop-event';
import { type Text } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { type BottomSheetButton } from '@kavo/ui/dialogs/bottom-sheet-data';
import { OptionsMenuService } from '@kavo/ui/dialogs/options-menu.service';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { UserItemComponent } from '@kavo/ui/people/user-item.component';
import { UserListStartDirective } from '@kavo/ui/people/user-list-start.directive';
import { UserListComponent } from '@kavo/ui/people/user-list.component';
import { type PeoplePages } from '../pickers/people-pages';
import { ProfileService } from '../profiles/profile.service';
import { type Member } from './members-source';

/** Some have left the company. */
type ShownPages = Pick<
  PeoplePages<Member | DeletedUser>,
  'results' | 'hasMore' | 'loading' | 'hasFailed' | 'term' | 'retry' | 'loadMore'
>;

/** Who belongs to something, with their profiles behind them. What stands inside comes first and scrolls along. */
@Component({
  selector: 'kavo-member-rows',
  imports: [IconComponent, TranslatePipe, UserItemComponent, UserListComponent, UserListStartDirective],
  template: `
    <kavo-user-list
      [users]="pages().results()"
      [hasMore]="pages().hasMore()"
      [loading]="pages().loading()"
      [hasFailed]="pages().hasFailed()"
      [searchTerm]="pages().term()"
      [userTemplateRef]="row"
      (retry)="pages().retry()"
      (loadMore)="pages().loadMore()"
      (userSelected)="openProfile($event)"
    >
      <div kavoUserListStart>
        @if (addKey(); as key) {
          <button type="button" class="row" (click)="add.emit()">
            <span class="lead accent"><kavo-icon name="add" /></span>
            <span class="texts add">{{ key | translate }}</span>
          </button>
        }
        <ng-content />
      </div>
    </kavo-user-list>
    <ng-template #row let-member>
      <kavo-user-item [user]="member" [isAdmin]="member.role === 'admin'">
        @if (optionsOf()) {
          <button
            #options
            type="button"
            class="icon-btn"
            aria-haspopup="menu"
            [attr.aria-label]="
              ('SPOKEN.options' | translate) +
              ': ' +
              (member.displayName ?? ('USER.DELETED.name' | translate))
            "
            (click)="openOptions($event, options, member)"
          >
            <kavo-icon name="more_horiz" />
          </button>
        }
      </kavo-user-item>
    </ng-template>
  `,
  styles: `
    :host {
      display: contents;
    }

    [kavoUserListStart] {
      padding-top: 8px;
    }

    .add {
      font: var(--font-heading);
    }

    .accent {
      color: var(--theme-color-primary-text);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MemberRowsComponent {
  readonly pages = input.required<ShownPages>();
  /** For those who may add others. */
  readonly addKey = input<Text>();
  /** For those who may manage the others: what can be done with somebody. */
  readonly optionsOf = input<(member: Member) => readonly BottomSheetButton[]>();
  readonly hasProfiles = input(true);
  readonly add = output();
  readonly optionChosen = output<{ member: Member; option: string }>();

  private readonly profiles = inject(ProfileService);
  private readonly optionsMenu = inject(OptionsMenuService);

  protected openProfile(member: Member | DeletedUser): void {
    if (this.hasProfiles()) {
      this.profiles.open(member);
    }
  }

  protected openOptions(event: Event, anchor: HTMLElement, member: Member): void {
    stopEvent(event);
    this.optionsMenu.open(anchor, this.optionsOf()?.(member) ?? []).subscribe((option) => {
      if (typeof option === 'string') {
        this.optionChosen.emit({ member, option });
      }
    });
  }
}
