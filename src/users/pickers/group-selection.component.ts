import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { filterGroupsByName } from '@kavo/model/groups/filter-groups-by-name';
import { type Group } from '@kavo/model/groups/group';
import { sortGroupsByName } from '@kavo/model/groups/group-order';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';
import { type TextKey } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { askBeforeLeaving } from '@kavo/ui/dialogs/ask-before-leaving';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { LastInput } from '@kavo/ui/dialogs/last-input';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { DialogPageComponent } from '@kavo/ui/frame/dialog-page.component';
import { tellResults } from '@kavo/ui/inputs/search/tell-results';
import { VirtualListComponent } from '@kavo/ui/lists/virtual-list.component';
import { GroupAvatarComponent } from '@kavo/ui/people/group-avatar.component';
import { MemberCountComponent } from '@kavo/ui/people/member-count.component';
import { SvgPlaceholderContainerComponent } from '@kavo/ui/placeholders/svg-placeholder-container.component';

export interface GroupSelectionDialogData {
  /** The ids of those that are chosen already. */
  groups: readonly string[];
  titleTranslationKey?: TextKey;
}

/** Picks among the groups that the user leads; closes with the ids of all that are chosen. */
@Component({
  selector: 'kavo-group-selection',
  imports: [
    ContentComponent,
    DialogPageComponent,
    GroupAvatarComponent,
    MemberCountComponent,
    SvgPlaceholderContainerComponent,
    TranslatePipe,
    VirtualListComponent,
  ],
  template: `
    <kavo-dialog-page
      isQuiet
      wayOut="close"
      action="TASK.done"
      [focusSearch]="!isMobile"
      [title]="data.titleTranslationKey ?? 'TASK.assignTo'"
      [searchTerm]="searchTerm()"
      (searchTermChange)="searchTerm.set($event ?? '')"
      (act)="dialog.close([...selected()])"
    >
      <kavo-content #content>
        <kavo-virtual-list [items]="shown()" [scroller]="content.element" [key]="keyOf">
          <ng-template let-group>
            <label class="row">
              <kavo-group-avatar [group]="group" />
              <span class="texts">
                <span class="first"
                  ><bdi class="cut">{{ group.name }}</bdi></span
                >
                <span class="second"><kavo-member-count [count]="group.memberCount" /></span>
              </span>
              <input
                type="checkbox"
                class="tick"
                [checked]="selected().includes(group.id)"
                (change)="onSelectionChange(group)"
              />
            </label>
          </ng-template>
        </kavo-virtual-list>
        @if (searchTerm() && !shown().length) {
          <kavo-svg-placeholder-container [placeholderText]="'SEARCH.noResultsPlaceholder' | translate" />
        }
      </kavo-content>
    </kavo-dialog-page>
  `,
  styles: `
    kavo-virtual-list {
      margin-block: 8px var(--safe-area-inset-bottom);
    }

    kavo-svg-placeholder-container {
      height: auto;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupSelectionComponent {
  protected readonly dialog = inject<DialogReference<unknown, string[]>>(DialogReference);
  protected readonly data = inject<GroupSelectionDialogData>(DIALOG_DATA);

  private readonly input = inject(LastInput);
  private readonly groups = toSignal(inject(GroupsFacade).getAllGroups(), { initialValue: [] });
  /** Whose keyboard would rise over the groups. */
  protected readonly isMobile = isMobileDevice();
  protected readonly searchTerm = signal('');
  protected readonly selected = signal(this.data.groups);
  protected readonly shown = computed(() => {
    const led = this.groups().filter(({ actor }) => actor?.role === 'admin');
    return sortGroupsByName(filterGroupsByName(led, this.searchTerm()));
  });

  protected readonly keyOf = ({ id }: Group) => id;

  constructor() {
    tellResults(this.searchTerm, () => this.shown().length);
    // One that is taken out and picked again stands last.
    askBeforeLeaving(() => !deepEqual(this.selected().toSorted(), this.data.groups.toSorted()));
  }

  protected onSelectionChange({ id }: Group): void {
    this.selected.update((ids) => (ids.includes(id) ? ids.filter((each) => each !== id) : [...ids, id]));
    if (this.searchTerm()) {
      this.searchTerm.set('');
      // Another group stands there now.
      this.input.noteNewPlace();
    }
  }
}
