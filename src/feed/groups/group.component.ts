import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { NavigationService } from '@kavo/core/navigation/navigation.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { BookmarksFacade } from '@kavo/store/bookmarks/bookmarks.facade';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';
import { LayoutFacade } from '@kavo/store/layout/layout.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { type OpenDialog } from '@kavo/ui/dialogs/dialog-reference';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { LeavePageDirective } from '@kavo/ui/frame/leave-page.directive';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { TopBarBackButtonWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { FloatingActionButtonComponent } from '@kavo/ui/inputs/floating-action-button.component';
import { GroupAvatarComponent } from '@kavo/ui/people/group-avatar.component';
import { filter, map, switchMap, withLatestFrom } from 'rxjs';
import { PostEditors } from '../posts/editing/post-editors.service';
import { GroupFeedComponent } from './group-feed.component';
import { MemberCountComponent } from '@kavo/ui/people/member-count.component';

/** One group and its posts. */
@Component({
  selector: 'kavo-group',
  imports: [
    FloatingActionButtonComponent,
    GroupAvatarComponent,
    GroupFeedComponent,
    IconComponent,
    LeavePageDirective,
    MemberCountComponent,
    PageComponent,
    TopBarBackButtonWidgetComponent,
    TopBarComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-page
      kavoLeavePage="groups"
      #page="kavoLeavePage"
      backgroundSetting="bg-ground"
      [canLeave]="isSingleView()"
    >
      <kavo-top-bar>
        @if (isSingleView()) {
          <kavo-top-bar-back-button-widget [counter]="unreadGroups()" (click)="page.leave()" />
        }
        @if (group(); as group) {
          <button kavoTopBarTitle type="button" class="about" (click)="openInfo()">
            <kavo-group-avatar size="medium" [group]="group" />
            <span class="texts">
              <h1 class="cut" dir="auto">{{ group.name }}</h1>
              <kavo-member-count class="second" [count]="group.memberCount" />
            </span>
          </button>
        }
        <button
          kavoTopBarRight
          type="button"
          class="icon-btn accent"
          [attr.aria-label]="'GROUP.INFO.title' | translate"
          (click)="openInfo()"
        >
          <kavo-icon name="info" />
        </button>
      </kavo-top-bar>
      @if (group(); as group) {
        @if (group.actor?.can?.publish) {
          <kavo-floating-action-button
            [text]="'ACTION_SHEET.post' | translate"
            [noFooterNavigation]="!isSingleView()"
            (buttonClick)="createPost(group.id)"
          />
        }
        <kavo-group-feed [group]="group" />
      }
    </kavo-page>
  `,
  styles: `
    @media (max-width: 374px) {
      kavo-member-count {
        font: var(--font-caption);
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupComponent {
  private readonly groups = inject(GroupsFacade);
  private readonly dialogs = inject(DialogService);
  private readonly editors = inject(PostEditors);

  protected readonly isSingleView = toSignal(inject(LayoutFacade).getIsSingleView(), { requireSync: true });
  protected readonly unreadGroups = toSignal(this.groups.getAllGroupsUnreadCount());
  private readonly group$ = inject(ActivatedRoute).paramMap.pipe(
    map((params) => params.get('groupId') ?? ''),
    switchMap((groupId) => this.groups.getGroupById(groupId)),
  );
  protected readonly group = toSignal(this.group$);
  private info?: OpenDialog;

  constructor() {
    inject(BookmarksFacade).fetchBookmarkedPosts();

    this.editors.restorePhotos((photos, groupId) => {
      if (groupId) {
        this.createPost(groupId, photos);
      }
    });

    // The group is gone, or the user has left it. A step back would close a dialog instead, or leave the app.
    const navigation = inject(NavigationService);
    const router = inject(Router);
    const snackbars = inject(SnackbarService);
    this.group$
      .pipe(
        filter((group) => !group),
        withLatestFrom(this.groups.getGroupDictionary()),
        takeUntilDestroyed(),
      )
      .subscribe(([, held]) => {
        this.info?.close();
        snackbars.dispatchNeutral('GROUP.memberNoLonger', { withTranslation: true });
        const before = navigation.getPreviousRoute() ?? '/groups';
        // A post of the group can't be read any more either, nor a group that was lost before.
        const [, groupId] = /^\/groups\/([^/?]+)/.exec(before) ?? [];
        void router.navigateByUrl(groupId && !held[groupId] ? '/groups' : before, { replaceUrl: true });
      });
  }

  protected createPost(groupId: string, photosToRestore?: readonly string[]): void {
    this.editors.create({ groupId, photosToRestore }).subscribe((post) => {
      if (!post.published) {
        this.editors.showPlanned(post, '/newsfeed');
      }
    });
  }

  protected openInfo(): void {
    this.info = this.dialogs.modal(
      () => import('./info/group-info-dialog.component').then((m) => m.GroupInfoDialogComponent),
      this.group(),
      { autoHeight: true },
    );
  }
}
