import { type EnvironmentProviders, makeEnvironmentProviders } from '@angular/core';
import { provideEffects } from '@ngrx/effects';
import { provideState } from '@ngrx/store';
import { MenuItemsEffects, menuItemsLife } from './menu-items.effects';
import { menuItemsFeature } from './menu-items.reducer';

export function provideMenuItemsStore(): EnvironmentProviders {
  return makeEnvironmentProviders([
    provideState(menuItemsFeature),
    provideEffects(menuItemsLife, MenuItemsEffects),
  ]);
}
