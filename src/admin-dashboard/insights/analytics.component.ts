/*
 * Asks the server for the address of the analytics and shows that page in a frame under the
 * heading. One load object serves both branches of the template: its value goes to the frame, and
 * as long as there is none, the load itself goes to the component that shows its state.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { MetabaseApiService } from '@kavo/core-api/metabase/metabase-api.service';
import { environment } from '@kavo/platform/environment/build';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { map } from 'rxjs';
import { AdminPageComponent } from '../frame/admin-page.component';
import { pageLoad } from '../frame/page-load';
import { PageLoadComponent } from '../frame/page-load.component';
import { EmbeddedPageComponent } from './embedded-page.component';

/** How the company uses the app, in figures. The server gives each visit an address of its own. */
@Component({
  selector: 'kavo-analytics-root',
  imports: [AdminPageComponent, EmbeddedPageComponent, PageLoadComponent, TranslatePipe],
  template: `
    <kavo-admin-dashboard-root>
      <header>
        <h1>{{ 'ADMIN_DASHBOARD.ANALYTICS.name' | translate }}</h1>
        @if (helpAddress) {
          <a class="btn primary" target="_blank" rel="noopener" [href]="helpAddress">
            {{ 'ADMIN_DASHBOARD.ANALYTICS.help' | translate }}
          </a>
        }
      </header>
      @if (address.value(); as address) {
        <kavo-embedded-page name="ADMIN_DASHBOARD.ANALYTICS.name" [address]="address" />
      } @else {
        <kavo-page-load [load]="address" />
      }
    </kavo-admin-dashboard-root>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AnalyticsComponent {
  private readonly api = inject(MetabaseApiService);

  /**
   * Without an address in the build the header has no help link.
   */
  protected readonly helpAddress = environment.analyticsHelpAddress;
  /**
   * The first function supplies what the request depends on, which is nothing here; the second
   * makes the request.
   */
  protected readonly address = pageLoad(
    () => undefined,
    () =>
      this.api.generateUrl().pipe(
        map(({ url }) => {
          // An answer without an address has to become an error. Passed on as a value it would be
          // falsy, and the template would stay in its loading branch with no failure to show.
          if (!url) {
            throw new Error('The analytics have no address');
          }
          return url;
        }),
      ),
  );
}
