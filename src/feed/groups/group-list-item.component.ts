import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { RouterLink, RouterLinkActive } from '@angular/router';
import { SearchResultService } from '@kavo/core/search-results/search-result.service';
import { type Group } from '@kavo/model/groups/group';
import { stopEvent } from '@kavo/platform/page/stop-event';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';
import { LayoutFacade } from '@kavo/store/layout/layout.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { OptionsMenuService } from '@kavo/ui/dialogs/options-menu.service';
import { CountBadgeComponent } from '@kavo/ui/feedback/count-badge.component';
import { LongPressDirective } from '@kavo/ui/gestures/long-press.directive';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { SearchHitsComponent } from '@kavo/ui/inputs/search/search-hits.component';
import { GroupAvatarComponent } from '@kavo/ui/people/group-avatar.component';
import { MemberCountComponent } from '@kavo/ui/people/member-count.component';
import { filter } from 'rxjs';

/** A group of the user's, which can be muted. */
@Component({
  selector: 'kavo-group-list-item',
  imports: [
    CountBadgeComponent,
    GroupAvatarComponent,
    IconComponent,
    LongPressDirective,
    MemberCountComponent,
    RouterLink,
    RouterLinkActive,
    SearchHitsComponent,
    TranslatePipe,
  ],
  template: `
    <a
      #row
      class="row"
      kavoLongPress
      routerLinkActive
      ariaCurrentWhenActive="page"
      [routerLink]="['/groups', group().id]"
      [replaceUrl]="!isSingleView()"
      (longPressing)="openOptions(row, true)"
    >
      <span class="with-badge">
        <kavo-group-avatar [group]="group()" />
        @if (group().unreadCount; as unread) {
          <kavo-count-badge [value]="unread" />
        }
      </span>
      <span class="texts">
        <span class="first"><kavo-search-hits class="cut" [segments]="name()" /></span>
        <span class="second">
          <kavo-member-count [count]="group().memberCount" />
          @if (!group().showPostsInNewsfeed) {
            <kavo-icon class="s" name="public_off" />
          }
          @if (group().notificationOff) {
            <kavo-icon class="s" name="notifications_off" />
          }
        </span>
      </span>
    </a>
    <button
      #options
      type="button"
      class="icon-btn options"
      aria-haspopup="menu"
      [attr.aria-label]="('SPOKEN.options' | translate) + ': ' + group().name"
      (click)="openOptions(options)"
    >
      <kavo-icon name="more_horiz" />
    </button>
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }

    .options {
      position: absolute;
      inset-block-start: 12px;
      inset-inline-end: 12px;
      background: var(--gray-100);
      opacity: 0;
    }

    .options:focus-visible {
      opacity: 1;
    }

    @media (hover: hover) {
      :host(:hover) .options {
        opacity: 1;
      }
    }

    @media (hover: none) {
      .options {
        display: none;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupListItemComponent {
  readonly group = input.required<Group>();
  /** What the list is searched for. */
  readonly searchTerm = input('');

  private readonly groups = inject(GroupsFacade);
  private readonly optionsMenu = inject(OptionsMenuService);
  private readonly searchResults = inject(SearchResultService);
  protected readonly isSingleView = toSignal(inject(LayoutFacade).getIsSingleView(), { requireSync: true });
  protected readonly name = computed(() =>
    this.searchResults.convertNameWithSearchTerm(this.group().name, this.searchTerm()),
  );

  protected openOptions(anchor: HTMLElement, isPressed = false): void {
    const { id, notificationOff = false } = this.group();
    this.optionsMenu
      .open(
        anchor,
        [
          {
            label: 'GROUP.mute',
            resultAction: 'mute',
            matIcon: notificationOff ? 'notifications_off' : 'notifications',
            toggleState: notificationOff,
          },
        ],
        { isPressed },
      )
      .subscribe((action) => action && this.groups.muteGroup(id, !notificationOff));
  }
}

/** In milliseconds: sooner nobody clicks on what has just come. */
const TIME_TO_SEE = 500;

/** A group that everybody may join. */
@Component({
  selector: 'kavo-open-group-list-item',
  imports: [GroupAvatarComponent, MemberCountComponent, SearchHitsComponent, TranslatePipe],
  template: `
    <button type="button" class="row" (click)="groupSelected.emit(group())">
      <kavo-group-avatar [group]="group()" />
      <span class="texts">
        <span class="first"><kavo-search-hits class="cut" [segments]="name()" /></span>
        <span class="second"><kavo-member-count [count]="(held() ?? group()).memberCount" /></span>
      </span>
    </button>
    <!-- One for both: whoever has pressed it by key stays there. -->
    <button
      type="button"
      class="btn small"
      [class.quiet]="held()"
      [class.primary]="!held()"
      (click)="toggle($event)"
    >
      {{ (held() ? 'kavoweb.groups.openGroupsLeave' : 'kavoweb.groups.openGroupsJoin') | translate }}
    </button>
  `,
  styles: `
    :host {
      position: relative;
      display: flex;
      align-items: center;
    }

    .row {
      min-width: 0;
    }

    .btn {
      flex: none;
      margin-inline: 8px 16px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class OpenGroupListItemComponent {
  readonly group = input.required<Group>();
  /** What the list is searched for. */
  readonly searchTerm = input('');
  readonly groupSelected = output<Group>();

  private readonly groups = inject(GroupsFacade);
  private readonly searchResults = inject(SearchResultService);
  protected readonly name = computed(() =>
    this.searchResults.convertNameWithSearchTerm(this.group().name, this.searchTerm()),
  );
  private readonly own = toSignal(this.groups.getGroupDictionary(), { requireSync: true });
  /** The group as its members know it. */
  protected readonly held = computed(() => this.own()[this.group().id]);
  /** The button was clicked, and says the same as before. */
  private isAwaited = false;
  private turnedAt = -Infinity;

  constructor() {
    toObservable(computed(() => !!this.held()))
      .pipe(
        filter(() => this.isAwaited),
        takeUntilDestroyed(),
      )
      .subscribe(() => {
        this.isAwaited = false;
        this.turnedAt = performance.now();
      });
  }

  /** Whoever clicks on "Join" twice does not want to leave, also when the server answers just between. */
  protected toggle(click: MouseEvent): void {
    stopEvent(click);
    if (click.timeStamp - this.turnedAt < TIME_TO_SEE) {
      return;
    }
    this.isAwaited = true;
    if (this.held()) {
      this.groups.leaveOpenGroup(this.group());
    } else {
      this.groups.joinOpenGroup(this.group());
    }
  }
}
