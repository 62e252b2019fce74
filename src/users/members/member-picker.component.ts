import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { ToolbarSecondRowDirective, TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import {
  TopBarBackButtonWidgetComponent,
  TopBarProgressWidgetComponent,
  TopBarSelectedCounterComponent,
  TopBarTitleWidgetComponent,
} from '@kavo/ui/frame/top-bar-widgets';
import { SearchInputComponent } from '@kavo/ui/inputs/search/search-input.component';
import { UserListComponent } from '@kavo/ui/people/user-list.component';
import { UserSelectItemComponent } from '@kavo/ui/people/user-select-item.component';
import { MemberPages } from './member-pages';
import { type Member, type MembersSource } from './members-source';

/** Adds people to a group or a group chat; closes with true once they are in. */
@Component({
  selector: 'kavo-member-picker',
  imports: [
    ContentComponent,
    PageComponent,
    SearchInputComponent,
    ToolbarSecondRowDirective,
    TopBarBackButtonWidgetComponent,
    TopBarComponent,
    TopBarProgressWidgetComponent,
    TopBarSelectedCounterComponent,
    TopBarTitleWidgetComponent,
    TranslatePipe,
    UserListComponent,
    UserSelectItemComponent,
  ],
  providers: [MemberPages],
  template: `
    <kavo-page>
      <kavo-top-bar>
        <kavo-top-bar-back-button-widget matIcon="close" (click)="dialog.close()" />
        @if (picked().length) {
          <kavo-top-bar-selected-counter [count]="picked().length" />
        }
        <!-- Only hidden, never removed: screen readers take the dialog's name from it. -->
        <kavo-top-bar-title-widget [hidden]="picked().length">{{
          source.pickerTitleKey | translate
        }}</kavo-top-bar-title-widget>
        <button
          kavoTopBarRight
          type="button"
          class="btn primary"
          [disabled]="!picked().length || isSending()"
          (click)="save()"
        >
          {{ addKey | translate }}
        </button>
        <kavo-search-input
          kavoToolbarSecondRow
          [searchFocused]="true"
          [searchTerm]="pages.term()"
          (searchTermChange)="pages.updateSearchTerm($event)"
        />
        @if (isSending()) {
          <kavo-top-bar-progress-widget />
        }
      </kavo-top-bar>
      <kavo-content [inert]="isSending()">
        <kavo-user-list
          role="listbox"
          aria-multiselectable="true"
          [attr.aria-label]="source.pickerTitleKey | translate"
          [users]="pages.results()"
          [hasMore]="pages.hasMore()"
          [loading]="pages.loading()"
          [userTemplateRef]="row"
          (loadMore)="pages.loadMore()"
        />
      </kavo-content>
    </kavo-page>
    <ng-template #row let-member>
      <kavo-user-select-item
        [user]="member"
        [isAdmin]="member.role === 'admin'"
        [disabled]="members().has(member.id)"
        [checked]="members().has(member.id) || picked().includes(member.id)"
        (click)="toggle(member)"
      />
    </ng-template>
  `,
  styles: `
    [hidden] {
      display: none;
    }

    kavo-search-input {
      flex: 1;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MemberPickerComponent {
  protected readonly dialog = inject<DialogReference<unknown, boolean>>(DialogReference);
  protected readonly pages = inject(MemberPages);
  protected readonly source = inject<MembersSource>(DIALOG_DATA);
  protected readonly addKey = `${this.source.texts}.MEMBERS.add` as const;

  protected readonly members = signal<ReadonlySet<string>>(new Set());
  /** In the order in which they were picked. */
  protected readonly picked = signal<readonly string[]>([]);
  protected readonly isSending = signal(false);

  constructor() {
    this.pages.open(this.source, { filter: 'ALL', adminsFirst: false }, (people) => {
      const members = people.filter(({ role }) => role).map(({ id }) => id);
      this.members.update((known) => new Set([...known, ...members]));
    });
  }

  protected toggle({ id }: Member): void {
    this.picked.update((ids) => (ids.includes(id) ? ids.filter((each) => each !== id) : [...ids, id]));
    this.pages.updateSearchTerm('');
  }

  protected save(): void {
    this.isSending.set(true);
    this.source.add([...this.picked()]).subscribe({
      complete: () => this.dialog.close(true),
      error: (error: unknown) => {
        this.isSending.set(false);
        this.pages.tell(this.source, error);
      },
    });
  }
}
