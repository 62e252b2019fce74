import { inject, provideEnvironmentInitializer } from '@angular/core';
import { type Routes } from '@angular/router';
import { mayLeavePage } from '@kavo/ui/dialogs/ask-before-leaving';
import { GroupDetailsConfigurationComponent } from './group-details-configuration.component';
import { GroupDetailsComponent } from './group-details.component';
import { AdminGroupListComponent } from './group-list.component';
import { GroupDetailsMembersComponent } from './members/group-details-members.component';
import { MemberChangesService } from './members/member-changes.service';

export const groupsRoutes: Routes = [
  {
    path: '',
    // It may have something left to tell.
    providers: [provideEnvironmentInitializer(() => void inject(MemberChangesService))],
    children: [
      { path: '', pathMatch: 'full', component: AdminGroupListComponent },
      {
        path: ':groupId',
        component: GroupDetailsComponent,
        children: [
          {
            path: 'configuration',
            component: GroupDetailsConfigurationComponent,
            canDeactivate: [mayLeavePage],
          },
          { path: 'members', component: GroupDetailsMembersComponent },
          { path: '**', redirectTo: 'configuration' },
        ],
      },
    ],
  },
];
