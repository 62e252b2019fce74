import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { map, type Observable } from 'rxjs';
import { LayoutActions } from './layout.actions';
import { layoutFeature } from './layout.reducer';
import { type LayoutMode } from './layout.state';

/** How the screen is divided. Screens ask this, never the window's width. */
@Injectable({ providedIn: 'root' })
export class LayoutFacade {
  private readonly store = inject(Store);

  getCombinedViewMode(): Observable<LayoutMode> {
    return this.store.select(layoutFeature.selectMode);
  }

  getIsSingleView(): Observable<boolean> {
    return this.getCombinedViewMode().pipe(map((mode) => mode === 'single'));
  }

  getIsSplitView(): Observable<boolean> {
    return this.getCombinedViewMode().pipe(map((mode) => mode === 'split'));
  }

  /** In px; the window's width in the single view. */
  getIndexWidth(): Observable<number> {
    return this.store.select(layoutFeature.selectIndexWidth);
  }

  getDetailWidth(): Observable<number> {
    return this.store.select(layoutFeature.selectDetailWidth);
  }

  toggleMenuSidenav(): void {
    this.store.dispatch(LayoutActions.menuSidenavOpen());
  }

  /** Whether the window has room for the menu panel. */
  getMenuSidenavEnabledState(): Observable<boolean> {
    return this.store.select(layoutFeature.selectMenuSidenavEnabled);
  }

  getMenuSidenavOpenedState(): Observable<boolean> {
    return this.store.select(layoutFeature.selectMenuSidenavOpened);
  }
}
