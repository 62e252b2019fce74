import { type EnvironmentProviders, makeEnvironmentProviders } from '@angular/core';
import { provideEffects } from '@ngrx/effects';
import { provideState } from '@ngrx/store';
import { searchMessages, searchPosts } from './search-slices';
import { SearchMessagesEffects, SearchPostsEffects } from './search.effects';

export function provideSearchStores(): EnvironmentProviders {
  return makeEnvironmentProviders([
    provideState(searchMessages.feature),
    provideState(searchPosts.feature),
    provideEffects(SearchMessagesEffects, SearchPostsEffects),
  ]);
}
