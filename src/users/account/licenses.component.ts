/*
 * Loads the list of packages as soon as the dialog is created and shows it sorted by name. The
 * file is an object keyed by package name; sortByName turns it into an array whose entries carry
 * their name, which the template also uses to track them. A spinner stands in until the request
 * ends, and a failure is both reported and shown.
 */
import { HttpClient } from '@angular/common/http';
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { DialogPageComponent } from '@kavo/ui/frame/dialog-page.component';
import { finalize } from 'rxjs';

interface License {
  licenses: string;
  copyright?: string;
  licenseText?: string;
}

/** The packages that the app is made with, from the list that the build writes. */
@Component({
  selector: 'kavo-licenses',
  imports: [ContentComponent, DialogPageComponent, SpinnerComponent],
  template: `
    <kavo-dialog-page title="INFO.licenses">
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
    </kavo-dialog-page>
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
  protected readonly licensesData = signal<(License & { name: string })[]>([]);
  /**
   * True from the start, as the constructor sends the request before the first drawing.
   */
  protected readonly loading = signal(true);

  constructor() {
    // Fetched here because inject() would throw in the error callback, which runs outside the
    // injection context. The takeUntilDestroyed() below depends on that context too.
    const snackbars = inject(SnackbarService);
    inject(HttpClient)
      .get<Record<string, License>>('assets/licenses.json')
      .pipe(
        finalize(() => this.loading.set(false)),
        takeUntilDestroyed(),
      )
      .subscribe({
        next: (licenses) => this.licensesData.set(sortByName(licenses)),
        // The list stays empty after a failure, and finalize takes the spinner away as it does
        // after success.
        error: (error: unknown) => {
          reportError(error);
          snackbars.dispatchError('kavoWeb.global.genericError', { withTranslation: true });
        },
      });
  }
}

/** By code unit: "@…" before "A…" before "a…". */
function sortByName(licenses: Record<string, License>): (License & { name: string })[] {
  // Object.keys gives a new array, so sorting in place leaves the loaded object alone. The keys
  // come from that same object, hence the "!" on the lookup. Keys are unique, which tracking by
  // name relies on.
  return Object.keys(licenses)
    .sort()
    .map((name) => ({ name, ...licenses[name]! }));
}
