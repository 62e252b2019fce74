import { computed, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import { NavigationService } from '@kavo/core/navigation/navigation.service';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { ActivitiesFacade } from '@kavo/store/activities/activities.facade';
import { AppFacade } from '@kavo/store/app-state/app.facade';
import { ChatCountsService } from '@kavo/store/chats/chat-counts.service';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';
import { filter, map } from 'rxjs';
import { areas, type AreaName } from './areas';
import { TaskCountsService } from '@kavo/store/tasks/task-counts.service';

/** What the rail and the bottom navigation have in common: the areas, their badges and what a click does. */
@Injectable({ providedIn: 'root' })
export class AreaNavigationService {
  private readonly router = inject(Router);
  private readonly app = inject(AppFacade);
  private readonly navigation = inject(NavigationService);
  private readonly groups = inject(GroupsFacade);
  private readonly chats = inject(ChatCountsService);
  private readonly isEmailMissing = toSignal(this.app.showActorEmailMissingNavBadge$, { requireSync: true });
  private readonly isNewTasksBadgeWanted = toSignal(this.app.showNewTasksBadgeInNavigation$, {
    requireSync: true,
  });

  private readonly newTasksCount = toSignal(inject(TaskCountsService).newCount$, { initialValue: 0 });
  private readonly isNewsUnread = toSignal(this.groups.newsfeedIsUnread(), { requireSync: true });
  private readonly areActivitiesUnread = toSignal(inject(ActivitiesFacade).newsfeedIsUnread, {
    requireSync: true,
  });
  private readonly unreadChatsCount = toSignal(this.chats.unreadCount$, { requireSync: true });
  private readonly firstGroupId = toSignal(this.groups.getFirstGroupIDInList(), { requireSync: true });
  private readonly firstChatId = toSignal(this.chats.firstId$, { requireSync: true });

  readonly areas = inject(RuntimeConfigService).chatEnabled
    ? areas
    : areas.filter(({ name }) => name !== 'messages');

  readonly url = toSignal(
    this.router.events.pipe(
      filter((event) => event instanceof NavigationEnd),
      map(({ urlAfterRedirects }) => urlAfterRedirects),
    ),
    { initialValue: this.router.url },
  );

  /** How much is new in an area. */
  readonly badges = computed<Partial<Record<AreaName, number | 'showEmptyBadge' | false>>>(() => ({
    home:
      ((this.newTasksCount() > 0 && this.isNewTasksBadgeWanted()) || this.isEmailMissing()) &&
      this.url() !== '/home' &&
      !this.url().includes('/tasks') &&
      'showEmptyBadge',
    newsfeed:
      (this.isNewsUnread() || this.areActivitiesUnread()) && this.url() !== '/newsfeed' && 'showEmptyBadge',
    messages: this.unreadChatsCount(),
  }));

  /** The first item of an area's list, which the rail leads to. */
  readonly firstIds = computed<Partial<Record<AreaName, string>>>(() => ({
    groups: this.firstGroupId(),
    messages: this.firstChatId(),
  }));

  /** The open list of an area goes back to its top when the area is chosen again. */
  choose(area: AreaName): void {
    if (area === 'home' || this.router.url === '/home') {
      this.dismissNewTasksBadge();
    }
    if (area === 'home') {
      this.app.hideActorEmailMissingNavBadge();
    }
    this.navigation.scrollRouteToTop(area);
  }

  private dismissNewTasksBadge(): void {
    if (this.isNewTasksBadgeWanted()) {
      this.app.hideNewTasksBadgeFromNavigation();
    }
  }
}
