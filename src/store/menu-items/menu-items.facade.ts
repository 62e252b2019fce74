import { inject, Injectable } from '@angular/core';
import { type MenuItem } from '@kavo/model/menu-items/menu-item';
import { Store } from '@ngrx/store';
import { type Observable } from 'rxjs';
import { registerLate } from '../register-late';
import { menuItemsFeature } from './menu-items.reducer';
import { provideMenuItemsStore } from './provide-menu-items-store';

/** The company's own entries of the menu, as far as the signed-in user may see them. */
@Injectable({ providedIn: 'root' })
export class MenuItemsFacade {
  private readonly store = inject(Store);

  readonly isInitialized$ = this.store.select(menuItemsFeature.selectIsInitialized);
  readonly isLoading$ = this.store.select(menuItemsFeature.selectIsLoading);

  constructor() {
    registerLate(provideMenuItemsStore());
  }

  /** An entry of either kind. */
  getMenuItem$(id: string): Observable<MenuItem | undefined> {
    return this.store.select((state) => menuItemsFeature.selectEntities(state)[id]);
  }

  getMenuItems$(): Observable<MenuItem[]> {
    return this.store.select(menuItemsFeature.selectMenu);
  }

  getAdventItems$(): Observable<MenuItem[]> {
    return this.store.select(menuItemsFeature.selectAdventCalendar);
  }
}
