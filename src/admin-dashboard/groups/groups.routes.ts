import { type Routes } from '@angular/router';
import { GroupDetailsConfigurationComponent } from './group-details-configuration.component';
import { GroupDetailsComponent } from './group-details.component';
import { AdminGroupListComponent } from './group-list.component';
import { GroupDetailsMembersComponent } from './members/group-details-members.component';

export const groupsRoutes: Routes = [
  { path: '', pathMatch: 'full', component: AdminGroupListComponent },
  {
    path: ':groupId',
    component: GroupDetailsComponent,
    children: [
      { path: 'configuration', component: GroupDetailsConfigurationComponent },
      { path: 'members', component: GroupDetailsMembersComponent },
      { path: '**', redirectTo: 'configuration' },
    ],
  },
];
