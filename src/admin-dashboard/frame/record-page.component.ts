import { ChangeDetectionStrategy, Component, effect, inject, input, output } from '@angular/core';
import { Router, RouterLink, RouterLinkActive, RouterOutlet } from '@angular/router';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type Text } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { AdminPageComponent } from './admin-page.component';
import { type PageLoad } from './page-load';
import { PageLoadComponent } from './page-load.component';

export interface RecordTab {
  /** Of the page's child route. */
  path: string;
  text: Text;
}

/**
 * The page of one record: the way back, its picture, its name and its deletion, and a tab for each of its child routes.
 *   <kavo-record-page back="/admin-dashboard/groups" [record]="group()" [load]="load" …><kavo-group-avatar /></kavo-record-page>
 */
@Component({
  selector: 'kavo-record-page',
  imports: [
    AdminPageComponent,
    IconComponent,
    PageLoadComponent,
    RouterLink,
    RouterLinkActive,
    RouterOutlet,
    TranslatePipe,
  ],
  template: `
    <kavo-admin-dashboard-root>
      @if (record(); as record) {
        <header>
          <a class="btn text" [routerLink]="back()">
            <kavo-icon class="way" name="arrow_back" />{{ 'ADMIN_DASHBOARD.GENERAL.back' | translate }}
          </a>
          <ng-content />
          <h1 dir="auto">{{ record.name }}</h1>
          @if (deletion(); as text) {
            <button type="button" class="btn text danger" (click)="delete.emit(record)">
              <kavo-icon name="delete_forever" />{{ text | translate }}
            </button>
          }
        </header>
        <nav class="tab-bar" [attr.aria-label]="record.name">
          @for (tab of tabs(); track tab.path) {
            <a routerLinkActive ariaCurrentWhenActive="page" [routerLink]="tab.path">
              {{ tab.text | translate }}
            </a>
          }
        </nav>
        <router-outlet />
      } @else {
        <kavo-page-load [load]="load()" />
      }
    </kavo-admin-dashboard-root>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RecordPageComponent<Record extends { name: string }> {
  readonly load = input.required<PageLoad<unknown>>();
  /** Nothing until it is there. */
  readonly record = input.required<Record | undefined>();
  /** The address of the list from which one comes. */
  readonly back = input.required<string>();
  readonly tabs = input.required<readonly RecordTab[]>();
  /** What its button says; what cannot be deleted has none. */
  readonly deletion = input<Text>();
  readonly delete = output<Record>();

  constructor() {
    const router = inject(Router);
    const snackbars = inject(SnackbarService);
    // A step back may lead to what was deleted on this very page.
    effect(() => {
      if (this.load().isGone()) {
        snackbars.dispatchError('ACTIVITIES.deletedContent', { withTranslation: true });
        void router.navigateByUrl(this.back(), { replaceUrl: true });
      }
    });
  }
}
