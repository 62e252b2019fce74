import { type Routes } from '@angular/router';
import { HowToInstallComponent } from './how-to-install.component';

export const howToInstallRoutes: Routes = [{ path: '', component: HowToInstallComponent }];
