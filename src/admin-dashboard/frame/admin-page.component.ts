import { ChangeDetectionStrategy, Component, ViewEncapsulation } from '@angular/core';

/**
 * The frame of every page of the admin area, which also gives the area's dialogs their look (`adminDialog`):
 *   <kavo-admin-dashboard-root>
 *     <header><h1>Groups</h1><button class="btn primary">…</button></header>
 *     <nav class="tab-bar">…</nav>
 *     <div class="bar">what one can do with the table below</div>
 *     <kavo-group-table /> or <div class="cards"><kavo-card />…</div>
 *   </kavo-admin-dashboard-root>
 */
@Component({
  selector: 'kavo-admin-dashboard-root',
  template: `<ng-content />`,
  styleUrl: './admin-page.component.scss',
  encapsulation: ViewEncapsulation.None,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AdminPageComponent {}
