import { type Routes } from '@angular/router';
import { ActivityOverviewComponent } from './activity-overview.component';

export const activitiesRoutes: Routes = [{ path: '', component: ActivityOverviewComponent }];
