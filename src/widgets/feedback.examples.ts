/*
 * Shows the ways to give feedback: snackbars, a banner, spinners and skeletons. Snackbars and the
 * busy state go from the buttons through injected services, while the small spinners and the
 * skeletons stand in the template with fixed inputs. The constructor also dispatches an action to
 * the store, so merely opening this page reaches beyond the page itself.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { AppActions } from '@kavo/store/app-state/app.actions';
import { AppFacade } from '@kavo/store/app-state/app.facade';
import { BannerComponent } from '@kavo/ui/feedback/banner.component';
import { SkeletonComponent } from '@kavo/ui/feedback/skeleton.component';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { TextSkeletonComponent } from '@kavo/ui/feedback/text-skeleton.component';
import { Store } from '@ngrx/store';
import { ExampleComponent } from './example.component';

@Component({
  selector: 'kavo-feedback-examples',
  imports: [BannerComponent, ExampleComponent, SkeletonComponent, SpinnerComponent, TextSkeletonComponent],
  template: `
    <kavo-example name="Snackbars">
      <button
        type="button"
        class="btn text"
        (click)="snackbars.dispatchStandard('Link to post has been copied')"
      >
        Standard
      </button>
      <button type="button" class="btn text" (click)="snackbars.dispatchNeutral('Highlight removed')">
        Neutral
      </button>
      <button
        type="button"
        class="btn text"
        (click)="snackbars.dispatchError('The file could not be uploaded')"
      >
        Error
      </button>
    </kavo-example>
    <kavo-example name="New version"><kavo-banner /></kavo-example>
    <kavo-example name="Spinners">
      <kavo-spinner />
      <kavo-spinner color="primary" [diameter]="36" [strokeWidth]="4" />
      <kavo-spinner color="warn" mode="determinate" [value]="40" [diameter]="36" [strokeWidth]="4" />
      <button type="button" class="btn text" (click)="showBusy()">Busy for two seconds</button>
    </kavo-example>
    <kavo-example name="Skeletons">
      <kavo-skeleton />
      <kavo-skeleton shape="square" />
      <kavo-skeleton shape="rectangle" widthMode="random" [heightSize]="14" />
      <kavo-text-skeleton /><br />
      <kavo-text-skeleton size="small" />
    </kavo-example>
  `,
  styles: `
    kavo-skeleton,
    kavo-spinner {
      margin-bottom: 12px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FeedbackExamples {
  protected readonly snackbars = inject(SnackbarService);
  /**
   * Private, as only showBusy() needs it, whereas the template calls snackbars directly and so
   * needs that one protected.
   */
  private readonly app = inject(AppFacade);

  constructor() {
    // Dispatched while the component is being created, before the banner in its template is
    // rendered. A constructor is an injection context, so inject() works here, and no field is
    // needed for a store that is used once. Nothing in this class takes the action back when the
    // page is left.
    inject(Store).dispatch(AppActions.appUpdateAvailable());
  }

  protected showBusy(): void {
    this.app.showSpinner();
    // The timer isn't bound to the life of this component: whoever leaves the page within the two
    // seconds still gets the hideSpinner() that belongs to the showSpinner() above.
    setTimeout(() => this.app.hideSpinner(), 2000);
  }
}
