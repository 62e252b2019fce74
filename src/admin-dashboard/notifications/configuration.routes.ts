import { type Routes } from '@angular/router';
import { ConfigurationComponent } from './configuration.component';
import { NotificationConfigurationComponent } from './notification-configuration.component';

export const configurationRoutes: Routes = [
  {
    path: '',
    component: ConfigurationComponent,
    children: [
      { path: 'notification', component: NotificationConfigurationComponent },
      { path: '**', redirectTo: 'notification' },
    ],
  },
];
