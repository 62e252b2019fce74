import { inject, Injectable } from '@angular/core';
import { compareByFirstName, type User } from '@kavo/model/users/user';
import { Store } from '@ngrx/store';
import { map, type Observable } from 'rxjs';
import { registerLate } from '../register-late';
import { AdminDashboardUsersActions } from './admin-dashboard-users.actions';
import { adminDashboardUsersFeature } from './admin-dashboard-users.reducer';
import { provideAdminDashboardUsersStore } from './provide-admin-dashboard-users-store';

/** The directory as the admin area holds it, for as long as that is open. */
@Injectable({ providedIn: 'root' })
export class AdminDashboardUsersFacade {
  private readonly store = inject(Store);

  constructor() {
    registerLate(provideAdminDashboardUsersStore());
  }

  initializeStore(): void {
    this.store.dispatch(AdminDashboardUsersActions.stateInitialize());
  }

  getAllUsers(): Observable<User[]> {
    return this.store.select(adminDashboardUsersFeature.selectAll);
  }

  getSortedAllUsers(): Observable<User[]> {
    return this.getAllUsers().pipe(map((users) => users.toSorted(compareByFirstName)));
  }

  getUserDictionary(): Observable<Partial<Record<string, User>>> {
    return this.store.select(adminDashboardUsersFeature.selectEntities);
  }

  resetState(): void {
    this.store.dispatch(AdminDashboardUsersActions.stateReset());
  }
}
