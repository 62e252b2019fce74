import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { escapeHtml } from '@kavo/platform/text/escape-html';
import { minute$ } from '@kavo/platform/time/today';
import {
  ActivitiesFacade,
  type ActivityGroupRow,
  type ActivityHeader,
  type ActivityItem,
} from '@kavo/store/activities/activities.facade';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { TextService } from '@kavo/translations/text.service';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { VirtualListComponent } from '@kavo/ui/lists/virtual-list.component';
import { AvatarStackComponent } from '@kavo/ui/people/avatar-stack.component';
import { UserAvatarComponent } from '@kavo/ui/people/user-avatar.component';
import { ActivityIconBadgePipe } from './activity-icon-badge.pipe';
import { type ActivityKind, kindOf, textOf } from './activity-kinds';
import { ElapsedTimePipe } from './elapsed-time.pipe';

const HEADER_HEIGHT = 44;
const ROW_HEIGHT = 92;

@Component({
  selector: 'kavo-activity-items',
  imports: [
    ActivityIconBadgePipe,
    AvatarStackComponent,
    ElapsedTimePipe,
    IconComponent,
    TranslatePipe,
    UserAvatarComponent,
    VirtualListComponent,
  ],
  providers: [L10nNumberPipe],
  template: `
    <kavo-virtual-list
      [items]="groupedActivitiesInput()"
      [scroller]="scroller()"
      [key]="keyOf"
      [estimate]="heightOf"
    >
      <ng-template let-row>
        @let header = headerOf(row);
        @if (header) {
          <h2>{{ header | translate }}</h2>
        } @else if (kindOf(row[0]); as kind) {
          @let latest = row[0];
          <button type="button" class="row" (click)="open(kind, latest)">
            <span class="picture">
              @if (row.length > 1) {
                <kavo-avatar-stack>
                  <kavo-user-avatar
                    kavoAvatarStackBackground
                    size="small"
                    [user]="users()?.[row[1].authorId]"
                  />
                  <kavo-user-avatar
                    kavoAvatarStackForeground
                    size="small"
                    [user]="users()?.[latest.authorId]"
                  />
                </kavo-avatar-stack>
              } @else {
                <kavo-user-avatar [user]="users()?.[latest.authorId]" />
              }
              <span class="disc"
                ><kavo-icon class="xs" [name]="latest.activityType | activityIconBadge"
              /></span>
            </span>
            <span class="texts">
              <span class="says" [innerHTML]="sentence(kind, row)"></span>
              <small class="num">{{ latest.createdAt | elapsedTime: now() }}</small>
            </span>
          </button>
        }
      </ng-template>
    </kavo-virtual-list>
  `,
  styles: `
    h2 {
      padding: 20px 16px 4px;
      color: var(--text-medium);
      font: var(--font-label);
    }

    .row {
      align-items: flex-start;
      padding-block: 12px;
    }

    .picture {
      position: relative;
      flex: none;
    }

    .disc {
      position: absolute;
      inset-block-end: -4px;
      inset-inline-end: -6px;
      display: grid;
      place-items: center;
      width: 24px;
      height: 24px;
      border-radius: 50%;
      background: var(--gray-100);
      box-shadow: 0 0 0 2px var(--row);
      color: var(--theme-color-secondary-text);
    }

    .says {
      display: block;
      overflow-wrap: anywhere;
      text-wrap: pretty;
    }

    small {
      display: block;
      margin-top: 2px;
      color: var(--text-medium);
      font: var(--font-small);
    }

    @media (min-width: 768px) {
      .row {
        border-radius: var(--radius-control);
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ActivityItemsComponent {
  readonly groupedActivitiesInput = input.required<readonly ActivityGroupRow[]>();
  readonly scroller = input.required<HTMLElement>();

  private readonly router = inject(Router);
  private readonly texts = inject(TextService);
  private readonly numbers = inject(L10nNumberPipe);
  protected readonly users = toSignal(inject(UsersFacade).getUserDictionary());
  protected readonly now = toSignal(minute$, { requireSync: true });

  protected readonly kindOf = kindOf;
  protected readonly keyOf = (row: ActivityGroupRow) => row[0]?.id ?? '';
  protected readonly heightOf = (row: ActivityGroupRow) => (this.headerOf(row) ? HEADER_HEIGHT : ROW_HEIGHT);

  protected headerOf([first]: ActivityGroupRow): ActivityHeader['header'] | undefined {
    return first && 'header' in first ? first.header : undefined;
  }

  /** Only the names that stand in it are bold; what people wrote is shown as they wrote it. */
  protected sentence(kind: ActivityKind, people: ActivityItem[]): string {
    const [latest, second] = people;
    const key = latest && textOf(kind, latest, people.length);
    if (!key) {
      return '';
    }
    const content = `<bdi>${escapeHtml(ActivitiesFacade.trimEntityContent(latest.entityContent))}</bdi>`;
    const authorName = escapeHtml(latest.authorName);
    return this.texts.get(key, {
      authorName,
      firstAuthorName: authorName,
      secondAuthorName: escapeHtml(second?.authorName),
      count: this.numbers.transform(people.length - 2) as string,
      groupName: escapeHtml(latest.parentName),
      commentBody: content,
      taskTitle: content,
      message: content,
    });
  }

  protected open({ page }: ActivityKind, activity: ActivityItem): void {
    void this.router.navigateByUrl(`/${page(activity).join('/')}`);
  }
}
