import { type EnvironmentProviders, makeEnvironmentProviders } from '@angular/core';
import { provideEffects } from '@ngrx/effects';
import { provideState } from '@ngrx/store';
import { BookmarksEffects } from './bookmarks.effects';
import { bookmarksFeature } from './bookmarks.reducer';

export function provideBookmarksStore(): EnvironmentProviders {
  return makeEnvironmentProviders([provideState(bookmarksFeature), provideEffects(BookmarksEffects)]);
}
