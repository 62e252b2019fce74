import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { AdminPageComponent } from '../frame/admin-page.component';

@Component({
  selector: 'kavo-roadmap-root',
  imports: [AdminPageComponent, TranslatePipe],
  template: `
    <kavo-admin-dashboard-root>
      <header>
        <h1>{{ 'ADMIN_DASHBOARD.ROADMAP.name' | translate }}</h1>
      </header>
    </kavo-admin-dashboard-root>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RoadmapComponent {}
