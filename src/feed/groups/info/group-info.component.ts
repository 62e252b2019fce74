import { ChangeDetectionStrategy, Component, computed, inject, input, linkedSignal } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { LinkHandlerDirective } from '@kavo/content/links/link-handler.directive';
import { LinkifyContentDirective } from '@kavo/content/links/linkify-content.directive';
import { PictureUpload } from '@kavo/content/uploads/picture-upload';
import { SrcSetService } from '@kavo/core/media/src-set.service';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { toSrcSetImage } from '@kavo/model/attachments/src-set';
import { type Group } from '@kavo/model/groups/group';
import { groupFilePath } from '@kavo/model/groups/group-files';
import { firstCharacter } from '@kavo/platform/text/characters';
import { BookmarksFacade } from '@kavo/store/bookmarks/bookmarks.facade';
import { GroupsActions } from '@kavo/store/groups/groups.actions';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { AvatarUploadComponent } from '@kavo/ui/people/avatar-upload.component';
import { GroupAvatarComponent } from '@kavo/ui/people/group-avatar.component';
import { type MediaGalleryDialogComponent } from '@kavo/ui/viewers/gallery/media-gallery-dialog.component';
import { type MemberListData } from '@kavo/users/members/member-list.component';
import { MediaGalleryService } from '@kavo/ui/viewers/gallery/media-gallery.service';
import { Actions, ofType } from '@ngrx/effects';
import { switchMap } from 'rxjs';
import { GroupMembersService } from '../group-members.service';
import { MemberCountComponent } from '@kavo/ui/people/member-count.component';

/** A group as its members see it. */
@Component({
  selector: 'kavo-group-info',
  imports: [
    AvatarUploadComponent,
    GroupAvatarComponent,
    IconComponent,
    L10nNumberPipe,
    LinkHandlerDirective,
    LinkifyContentDirective,
    MemberCountComponent,
    TranslatePipe,
  ],
  providers: [PictureUpload],
  templateUrl: './group-info.component.html',
  styleUrls: ['../../../ui/people/info-rows.scss', './group-info.component.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupInfoComponent {
  readonly group = input.required<Group>();

  private readonly groups = inject(GroupsFacade);
  private readonly bookmarks = inject(BookmarksFacade);
  private readonly dialogs = inject(DialogService);
  private readonly dialog = inject(DialogReference);
  private readonly router = inject(Router);
  private readonly members = inject(GroupMembersService);
  private readonly gallery = inject(MediaGalleryService);
  private readonly sources = inject(SrcSetService);
  protected readonly picture = inject(PictureUpload);
  private readonly openGroupsEnabled = !!inject(RuntimeConfigService).openGroupsEnabled;

  private readonly isAdmin = computed(() => this.group().actor?.role === 'admin');
  protected readonly canEdit = computed(() => !!this.group().actor?.can?.editGroupInfo);
  protected readonly canLeave = computed(
    () => this.openGroupsEnabled && !!this.group().allowMembersToLeaveAndJoin,
  );
  protected readonly showsMembers = computed(() => !!this.group().showGroupMembers || this.isAdmin());
  protected readonly letters = computed(() => firstCharacter(this.group().name));
  /** A removed picture is gone at once. */
  private readonly avatar = linkedSignal(() => this.group().avatar);
  protected readonly url = computed(() => this.sources.avatarSrc(this.avatar(), 'x288'));
  protected readonly savedPosts = toSignal(
    toObservable(computed(() => this.group().id)).pipe(
      switchMap((groupId) => this.bookmarks.getBookmarksCount(groupId)),
    ),
    { initialValue: 0 },
  );
  /** Moves at once; what the server says holds in the end. */
  protected readonly isMuted = linkedSignal(() => !!this.group().notificationOff);

  constructor() {
    inject(Actions)
      .pipe(ofType(GroupsActions.groupUpdateError), takeUntilDestroyed())
      .subscribe(() => {
        this.picture.end();
        this.avatar.set(this.group().avatar);
      });
  }

  protected toggleMuteGroup(): void {
    this.isMuted.update((isMuted) => !isMuted);
    this.groups.muteGroup(this.group().id, this.isMuted());
  }

  protected openBookmarks(): void {
    this.dialog.close();
    void this.router.navigate(['/bookmarks', this.group().id]);
  }

  protected openMembersList(): void {
    const list = this.dialogs.modal(
      () => import('@kavo/users/members/member-list.component').then((m) => m.MemberListComponent),
      {
        source: this.members.sourceFor(this.group().id),
        actorIsAdmin: this.isAdmin(),
      } satisfies MemberListData,
    );
    this.dialog.afterClosed().subscribe(() => list.close());
  }

  protected leaveOpenGroup(): void {
    this.groups.leaveOpenGroup(this.group());
    this.dialog.close();
  }

  protected openMediaGallery(): void {
    const { avatar, name } = this.group();
    if (avatar) {
      this.gallery
        .openSingle({ name: `${name}'s Group Avatar`, imgSrcSet: avatar.srcSet }, this.isAdmin())
        .afterOpened()
        .subscribe((gallery) => gallery.avatarChange.subscribe((image) => this.upload(image, gallery)));
    }
  }

  /** Goes on when the dialog is closed meanwhile. */
  protected upload(image: File, gallery?: MediaGalleryDialogComponent): void {
    this.picture
      .upload(image, (event) => gallery?.setImage(event))
      .subscribe((fileId) => {
        this.picture.progress.set(undefined);
        this.groups.updateGroup(this.group().id, {
          avatar: toSrcSetImage(groupFilePath(this.group().id, fileId), fileId),
        });
      });
  }

  protected removePicture(): void {
    this.picture.end();
    this.avatar.set(undefined);
    this.groups.updateGroup(this.group().id, { avatar: undefined });
  }
}
