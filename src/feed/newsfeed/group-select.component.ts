import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { filterGroupsByName } from '@kavo/model/groups/filter-groups-by-name';
import { type Group } from '@kavo/model/groups/group';
import { sortGroupsByName } from '@kavo/model/groups/group-order';
import { type Post } from '@kavo/model/posts/post';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { NativeCameraService } from '@kavo/content/camera/native-camera.service';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DialogPageComponent } from '@kavo/ui/frame/dialog-page.component';
import { tellResults } from '@kavo/ui/inputs/search/tell-results';
import { PostEditors } from '../posts/editing/post-editors.service';
import { GroupSelectListComponent } from './group-select-list.component';

export interface GroupSelectDialogData {
  /** Those in which the user may publish. */
  groups: readonly Group[];
  /** A post that had been begun when the app had to start anew. */
  restoreParams?: { groupId: string; photos: readonly string[] };
}

/** Asks for which group a post is, and has it written; closes with it. */
@Component({
  selector: 'kavo-group-select',
  imports: [DialogPageComponent, GroupSelectListComponent],
  template: `
    <kavo-dialog-page
      wayOut="close"
      title="GROUP.titleSelectGroup"
      [focusSearch]="!isMobile"
      [searchTerm]="searchTerm()"
      (searchTermChange)="searchTerm.set($event ?? '')"
    >
      <kavo-group-select-list [groups]="shown()" (groupSelected)="goToCreatePost($event.id)" />
    </kavo-dialog-page>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupSelectComponent {
  private readonly dialog = inject<DialogReference<unknown, Post>>(DialogReference);
  private readonly data = inject<GroupSelectDialogData>(DIALOG_DATA);
  private readonly editors = inject(PostEditors);
  private readonly camera = inject(NativeCameraService);

  /** Whose keyboard would rise over the groups. */
  protected readonly isMobile = isMobileDevice();
  protected readonly searchTerm = signal('');
  protected readonly shown = computed(() =>
    sortGroupsByName(filterGroupsByName([...this.data.groups], this.searchTerm())),
  );

  constructor() {
    tellResults(this.searchTerm, () => this.shown().length);
    const { restoreParams } = this.data;
    if (restoreParams) {
      this.goToCreatePost(restoreParams.groupId, restoreParams.photos);
    }
  }

  protected goToCreatePost(groupId: string, photosToRestore?: readonly string[]): void {
    this.camera.setRestoreGroupId(groupId);
    this.editors
      .create({ groupId, isNewsfeed: true, photosToRestore })
      .subscribe((post) => this.dialog.close(post));
  }
}
