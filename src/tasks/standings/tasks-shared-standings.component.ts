import { Location } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  input,
  linkedSignal,
  untracked,
} from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { countRecipients } from '@kavo/model/tasks/task-standing';
import { type DeletedUser, isNormalUser } from '@kavo/model/users/user';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { isNativeApp } from '@kavo/platform/device/platform-flags';
import { exhaustMapLast } from '@kavo/platform/streams/exhaust-map-last';
import { TaskFacade } from '@kavo/store/tasks/task.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { type BottomSheetButton } from '@kavo/ui/dialogs/bottom-sheet-data';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { LeavePageDirective } from '@kavo/ui/frame/leave-page.directive';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { TopBarBackButtonWidgetComponent, TopBarTitleWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { type Tab, TabsComponent } from '@kavo/ui/navigation/tabs.component';
import { MemberRowsComponent } from '@kavo/users/members/member-rows.component';
import { type Member, type OpenToPeople } from '@kavo/users/members/members-source';
import { PeoplePages } from '@kavo/users/pickers/people-pages';
import { concat, filter, map, skip, tap, timer } from 'rxjs';
import { openTask } from '../detail/open-task';
import { TaskService } from '../task.service';

const REMOVE: BottomSheetButton = {
  label: 'TASKS.RECIPIENTS.remove_recipient.menuText',
  matIcon: 'close',
  iconColor: 'warn',
  resultAction: 'remove',
};

/** In milliseconds, from the end of one look at who has done it to the next: in a large group somebody does at any moment. */
const REFRESH_PERIOD = 5000;

/** Who has done a task, and who has not yet. */
@Component({
  selector: 'kavo-tasks-shared-standings',
  imports: [
    ContentComponent,
    LeavePageDirective,
    MemberRowsComponent,
    PageComponent,
    TabsComponent,
    TopBarBackButtonWidgetComponent,
    TopBarComponent,
    TopBarTitleWidgetComponent,
    TranslatePipe,
  ],
  providers: [PeoplePages],
  template: `
    <kavo-page #page="kavoLeavePage" [kavoLeavePage]="'tasks/shared/' + id()">
      <kavo-top-bar [showBoxShadow]="false">
        <kavo-top-bar-back-button-widget (click)="page.leave()" />
        <kavo-top-bar-title-widget>{{
          (isDone() ? 'TASK.shared.done' : 'TASK.shared.pending') | translate
        }}</kavo-top-bar-title-widget>
      </kavo-top-bar>
      <kavo-tabs
        label="TASK.detail"
        [centred]="true"
        [tabs]="tabs()"
        [chosen]="activeTab()"
        (chosenChange)="activateTab($event)"
      />
      <kavo-content>
        <kavo-member-rows
          [addKey]="taskId() ? 'TASKS.RECIPIENTS.add' : undefined"
          [pages]="pages"
          [optionsOf]="optionsOf"
          [hasProfiles]="!isDone() || !isPhone"
          (add)="assignOthers()"
          (optionChosen)="tasks.removeUserFromTask($event.member, taskId() ?? '', pages)"
        />
      </kavo-content>
    </kavo-page>
  `,
  styles: `
    kavo-content {
      --list-margin: max(0px, (100% - var(--feed-width)) / 2);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TasksSharedStandingsComponent {
  readonly id = input.required<string>();
  /** "done" or "open", as the address says. */
  readonly tab = input<string>();

  private readonly facade = inject(TaskFacade);
  private readonly dialogs = inject(DialogService);
  private readonly location = inject(Location);
  private readonly destroyRef = inject(DestroyRef);
  protected readonly tasks = inject(TaskService);
  protected readonly pages = inject<PeoplePages<Member | DeletedUser>>(PeoplePages);
  protected readonly isPhone = isMobileDevice() || isNativeApp;

  protected readonly activeTab = linkedSignal((): string => (this.tab() === 'open' ? 'open' : 'done'));
  protected readonly isDone = computed(() => this.activeTab() === 'done');
  private readonly task = openTask('/tasks/shared');
  /** The server's, which may not be the one in the address; none while the server does not know the task. */
  protected readonly taskId = computed(() => (this.task()?.pending ? undefined : this.task()?.id));
  protected readonly tabs = computed((): Tab[] => {
    const task = this.task() ?? {};
    return [
      { id: 'done', icon: 'check', label: 'TASK.shared.done', count: countRecipients(task, 'finished') },
      {
        id: 'open',
        icon: 'radio_button_unchecked',
        label: 'TASK.shared.pending',
        count: countRecipients(task, 'new', 'open'),
      },
    ];
  });

  private readonly counts = computed(
    () =>
      this.taskId() &&
      this.tabs()
        .map(({ count }) => count)
        .join(),
  );

  protected readonly optionsOf = () => [REMOVE];

  constructor() {
    effect(() => {
      const taskId = this.taskId();
      const isDone = this.isDone();
      if (taskId) {
        untracked(() => this.list(taskId, isDone));
      }
    });
    // Others do it meanwhile.
    toObservable(this.counts)
      .pipe(
        filter(Boolean),
        skip(1),
        exhaustMapLast(() => concat(this.pages.refresh(), timer(REFRESH_PERIOD))),
        takeUntilDestroyed(),
      )
      .subscribe();
  }

  /** Whoever goes back leaves the page, whatever they have looked at here. */
  protected activateTab(tab: string): void {
    this.location.replaceState(`/tasks/shared/${this.id()}/pending/${tab}`);
    this.activeTab.set(tab);
  }

  protected assignOthers(): void {
    const taskId = this.taskId() ?? '';
    const picker = this.dialogs.modal(
      () => import('@kavo/users/members/member-picker.component').then((m) => m.MemberPickerComponent),
      {
        texts: 'TASKS.RECIPIENTS',
        pickerTitleKey: 'TASK.assignTo',
        getPage: ({ count, after, searchTerm }) =>
          this.facade.getRecipients(taskId, count, after, searchTerm).pipe(
            map(({ recipients, cursor }) => ({
              members: recipients.flatMap(({ user, status }) =>
                isNormalUser(user) ? { ...user, isMember: !!status } : [],
              ),
              cursor,
            })),
          ),
        // The picker may be closed before the server has answered.
        add: (recipientIds) =>
          this.facade
            .addRecipients$({ taskId, recipientIds })
            .pipe(tap({ complete: () => this.destroyRef.destroyed || this.showAdded() })),
      } satisfies OpenToPeople,
    );
    // The page leaves when the task is deleted elsewhere.
    this.destroyRef.onDestroy(() => picker.close());
  }

  /** They have not done anything yet. */
  private showAdded(): void {
    if (this.isDone()) {
      this.activateTab('open');
    } else {
      this.pages.loadFirstPage();
    }
  }

  private list(taskId: string, isDone: boolean): void {
    this.pages.list(
      ({ count, cursor: after }) =>
        (isDone
          ? this.facade.fetchFinishedRecipients(taskId, count, after)
          : this.facade.fetchOpenRecipients(taskId, count, after)
        ).pipe(map(({ recipients, cursor }) => ({ users: recipients.map(({ user }) => user), cursor }))),
      { isActorListed: true },
    );
  }
}
