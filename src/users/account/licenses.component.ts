import { HttpClient } from '@angular/common/http';
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { TopBarBackButtonWidgetComponent, TopBarTitleWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { OnSwipeDirective } from '@kavo/ui/gestures/on-swipe.directive';
import { finalize } from 'rxjs';

interface License {
  licenses: string;
  copyright?: string;
  licenseText?: string;
}

/** The packages that the app is made with, from the list that the build writes. */
@Component({
  selector: 'kavo-licenses',
  imports: [
    ContentComponent,
    OnSwipeDirective,
    PageComponent,
    SpinnerComponent,
    TopBarBackButtonWidgetComponent,
    TopBarComponent,
    TopBarTitleWidgetComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-page kavoOnSwipe (swipeRightTriggered)="close()">
      <kavo-top-bar>
        <kavo-top-bar-back-button-widget (click)="close()" />
        <kavo-top-bar-title-widget>{{ 'INFO.licenses' | translate }}</kavo-top-bar-title-widget>
      </kavo-top-bar>
      <kavo-content tabindex="0">
        @if (loading()) {
          <kavo-spinner [diameter]="36" [strokeWidth]="4" />
        }
        <ul lang="en" dir="ltr">
          @for (entry of licensesData(); track entry.name) {
            <li>
              <h2>{{ entry.name }}</h2>
              <p>License: {{ entry.licenses }}</p>
              <p>{{ entry.copyright }}</p>
              <p class="text">{{ entry.licenseText }}</p>
            </li>
          }
        </ul>
      </kavo-content>
    </kavo-page>
  `,
  styles: `
    kavo-spinner {
      margin-top: 32px;
    }

    li {
      display: grid;
      gap: 4px;
      padding: 16px 0;
      margin-inline: 24px;
      color: var(--text-medium);
      font: var(--font-small);
      overflow-wrap: anywhere;
      content-visibility: auto;
      contain-intrinsic-height: auto 600px;

      & + li {
        border-top: 1px solid var(--gray-200);
      }
    }

    h2 {
      color: var(--text);
      font: var(--font-heading);
    }

    .text {
      margin-top: 8px;
      white-space: pre-wrap;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LicensesComponent {
  private readonly dialog = inject(DialogReference);

  protected readonly licensesData = signal<(License & { name: string })[]>([]);
  protected readonly loading = signal(true);

  constructor() {
    const snackbars = inject(SnackbarService);
    inject(HttpClient)
      .get<Record<string, License>>('assets/licenses.json')
      .pipe(
        finalize(() => this.loading.set(false)),
        takeUntilDestroyed(),
      )
      .subscribe({
        next: (licenses) => this.licensesData.set(sortByName(licenses)),
        error: (error: unknown) => {
          reportError(error);
          snackbars.dispatchError('kavoWeb.global.genericError', { withTranslation: true });
        },
      });
  }

  protected close(): void {
    this.dialog.close();
  }
}

/** By code unit: "@…" before "A…" before "a…". */
function sortByName(licenses: Record<string, License>): (License & { name: string })[] {
  return Object.keys(licenses)
    .sort()
    .map((name) => ({ name, ...licenses[name]! }));
}
