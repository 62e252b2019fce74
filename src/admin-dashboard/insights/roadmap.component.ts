/*
 * Shows the roadmap in a frame under a heading. Its address comes from the build and is worked out
 * once, when the component is created, so unlike the analytics this page has no loading state.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { environment } from '@kavo/platform/environment/build';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { AdminPageComponent } from '../frame/admin-page.component';
import { EmbeddedPageComponent } from './embedded-page.component';

/** What the app's maker has planned. Only builds that know its address have the page. */
@Component({
  selector: 'kavo-roadmap-root',
  imports: [AdminPageComponent, EmbeddedPageComponent, TranslatePipe],
  template: `
    <kavo-admin-dashboard-root>
      <header>
        <h1>{{ 'ADMIN_DASHBOARD.ROADMAP.name' | translate }}</h1>
      </header>
      <kavo-embedded-page name="ADMIN_DASHBOARD.ROADMAP.name" [address]="address" />
    </kavo-admin-dashboard-root>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RoadmapComponent {
  protected readonly address = withoutLogo(environment.roadmapAddress);
}

/**
 * Keeps the rest of the query and replaces a "hide_logo" that is already there instead of adding a
 * second. "/plan?a=2" becomes the app's origin followed by "/plan?a=2&hide_logo=1".
 */
function withoutLogo(address: string): string {
  const url = new URL(address, location.origin);
  url.searchParams.set('hide_logo', '1');
  return url.href;
}
