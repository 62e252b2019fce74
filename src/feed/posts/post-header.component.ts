import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { RouterLink } from '@angular/router';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type Group } from '@kavo/model/groups/group';
import { type Post } from '@kavo/model/posts/post';
import { isNormalUser, type User } from '@kavo/model/users/user';
import { type TextKey } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { WriteDatePipe } from '@kavo/translations/write-date.pipe';
import { type BottomSheetButton } from '@kavo/ui/dialogs/bottom-sheet-data';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { OptionsMenuService } from '@kavo/ui/dialogs/options-menu.service';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { UserAvatarComponent } from '@kavo/ui/people/user-avatar.component';
import { UserNameComponent } from '@kavo/ui/people/user-name.component';
import { ProfileService } from '@kavo/users/profiles/profile.service';
import { filter } from 'rxjs';
import { DateComponent } from './date.component';

type Option = 'bookmarkPost' | 'copyLinkToPost' | 'highlightPost' | 'navigateToGroup' | 'edit' | 'delete';

/** Who wrote a post, where and when, and what else one can do with it. */
@Component({
  selector: 'kavo-post-header',
  imports: [
    DateComponent,
    IconComponent,
    RouterLink,
    TranslatePipe,
    UserAvatarComponent,
    UserNameComponent,
    WriteDatePipe,
  ],
  template: `
    <kavo-user-avatar size="medium" [user]="author()" (click)="openProfile()" />
    <div class="by" [class.full]="inPostRoute()">
      <p>
        @if (isNormalUser(author())) {
          <button type="button" class="author cut" (click)="openProfile()">
            <kavo-user-name [user]="author()" />
          </button>
        } @else {
          <kavo-user-name class="author cut" [user]="author()" />
        }
        @if (isNewsFeed() && group(); as group) {
          <kavo-icon class="s way" name="arrow_right" />
          <a class="cut" dir="auto" [routerLink]="['/groups', group.id]">{{ group.name }}</a>
        }
      </p>
      <p class="date num">
        @if (!post().published) {
          <kavo-icon class="xs" name="schedule" />
          {{
            'POST.header.scheduled_for'
              | translate
                : {
                    formattedDate: (post().scheduledAt | writeDate: 'day'),
                    formattedTime: (post().scheduledAt | writeDate: 'time'),
                  }
          }}
        } @else if (inScheduledFeed()) {
          {{ 'POST.header.has_been_published' | translate }}
        } @else {
          <kavo-date considerTodayAndYesterday [timestamp]="post().publishedAt ?? post().createdAt" />
          @if (hasReceivedUpdate()) {
            {{ 'POST.header.update' | translate }}
          }
        }
      </p>
    </div>
    <button
      #button
      type="button"
      class="icon-btn"
      aria-haspopup="menu"
      [attr.aria-label]="'SPOKEN.options' | translate"
      (click)="openOptions(button)"
    >
      <kavo-icon name="more_horiz" />
    </button>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: 12px;
      padding: 12px 4px 12px 16px;
    }

    .by {
      flex: 1;
      min-width: 0;
      font: var(--font-small);
      container: by / inline-size;
    }

    p {
      display: flex;
      align-items: center;
      min-width: 0;
    }

    .author {
      flex: none;
      max-width: 60%;
      font: var(--font-label);
    }

    .full {
      p {
        flex-wrap: wrap;
      }

      .author {
        max-width: calc(100% - 20px); /* Beside the arrow. */
      }

      /* Targets one below the other. */
      p:first-child > * {
        line-height: max(24px, 1.5em);
      }
    }

    /* Text of double size. */
    @container by (max-width: 7rem) {
      p:not(.date) {
        flex-wrap: wrap;
      }

      .author {
        max-width: calc(100% - 20px);
      }
    }

    kavo-icon {
      color: var(--gray-500);
    }

    a {
      color: var(--theme-color-primary-text);
      font-weight: 500;
    }

    .date {
      gap: 4px;
      color: var(--text-medium);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PostHeaderComponent {
  readonly post = input.required<Post>();
  readonly author = input<User>();
  readonly group = input<Group>();
  /** Whether posts of many groups stand together. */
  readonly isNewsFeed = input(false);
  readonly isBookmarked = input(false);
  readonly inScheduledFeed = input(false);
  readonly inPostRoute = input(false);
  readonly isHighlighted = input(false);

  readonly toggleBookmark = output<{ postId: string; groupId: string }>();
  readonly copyLinkToPost = output();
  readonly editPost = output();
  readonly deletePost = output();
  readonly navigateToGroup = output();
  readonly highlightChange = output();

  private readonly profiles = inject(ProfileService);
  private readonly optionsMenu = inject(OptionsMenuService);
  private readonly dialogs = inject(DialogService);
  private readonly isPostHighlightsEnabled = inject(RuntimeConfigService).postHighlightsEnabled;
  protected readonly isNormalUser = isNormalUser;

  protected readonly hasReceivedUpdate = computed(() => {
    const { publishedAt, updatedAt, createdAt } = this.post();
    return !!publishedAt && updatedAt > publishedAt && updatedAt.getTime() !== createdAt.getTime();
  });
  private readonly canManagePost = computed(
    () => !!this.group()?.actor?.can?.manageContent || this.author()?.id === currentActor.id,
  );

  protected openProfile(): void {
    const author = this.author();
    if (author && isNormalUser(author)) {
      this.profiles.open(author.id);
    }
  }

  protected openOptions(anchor: HTMLElement): void {
    this.optionsMenu
      .open(anchor, this.options())
      .subscribe((option) => option && this.choose(option as Option));
  }

  private options(): BottomSheetButton[] {
    const canManage = this.canManagePost();
    const canHighlight = canManage && this.isPostHighlightsEnabled;
    const option = (resultAction: Option, matIcon: BottomSheetButton['matIcon'], label: TextKey) => ({
      resultAction,
      matIcon,
      label,
    });
    return [
      option(
        'bookmarkPost',
        'bookmark',
        this.isBookmarked() ? 'kavoWeb.posts.bookmarksRemoveSavedPost' : 'kavoWeb.posts.bookmarksSavePost',
      ),
      option('copyLinkToPost', 'link', 'POST.menu.copyLinkToPost'),
      ...(this.isNewsFeed() ? [option('navigateToGroup', 'groups', 'POST.menu.navigateToGroup')] : []),
      ...(canHighlight
        ? [
            option(
              'highlightPost',
              'campaign',
              this.isHighlighted() ? 'kavoWeb.posts.removeHighlightPost' : 'kavoWeb.posts.highlightPost',
            ),
          ]
        : []),
      ...(canManage
        ? [
            option('edit', 'edit', 'POST.menu.edit'),
            { ...option('delete', 'delete', 'POST.menu.delete'), iconColor: 'warn' as const },
          ]
        : []),
    ];
  }

  private choose(option: Option): void {
    const { id: postId, groupId } = this.post();
    switch (option) {
      case 'bookmarkPost':
        return this.toggleBookmark.emit({ postId, groupId });
      case 'copyLinkToPost':
        return this.copyLinkToPost.emit();
      case 'navigateToGroup':
        return this.navigateToGroup.emit();
      case 'edit':
        return this.editPost.emit();
      case 'delete':
        return this.askForDeletion();
      case 'highlightPost':
        return this.isHighlighted() ? this.askForHighlightRemoval() : this.highlightChange.emit();
    }
  }

  private askForDeletion(): void {
    this.dialogs
      .confirm$({
        titleText: 'POST.delete.confirmationTitle',
        contentText: 'POST.delete.confirmationContent_v2',
        confirmButtonText: 'POST.delete.confirmationButton',
        type: 'warn',
      })
      .pipe(filter(Boolean))
      .subscribe(() => this.deletePost.emit());
  }

  private askForHighlightRemoval(): void {
    this.dialogs
      .confirm$({
        titleText: 'kavoWeb.posts.removeHighlightConfirmationTitle',
        contentText: 'kavoWeb.posts.removeHighlightConfirmationText',
        confirmButtonText: 'kavoWeb.posts.removeHighlightConfirmationButton',
        type: 'normal',
      })
      .pipe(filter(Boolean))
      .subscribe(() => this.highlightChange.emit());
  }
}
