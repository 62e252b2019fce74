import { makeEnvironmentProviders, type EnvironmentProviders } from '@angular/core';
import { provideEffects } from '@ngrx/effects';
import { provideState } from '@ngrx/store';
import { PostFeedEffects } from './post-feeds.effects';
import { postFeedsFeature } from './post-feeds.reducer';
import { PostsEffects, postsLife } from './posts.effects';
import { postsFeature } from './posts.reducer';

export function providePostsStore(): EnvironmentProviders {
  return makeEnvironmentProviders([
    provideState(postsFeature),
    provideState(postFeedsFeature),
    provideEffects(postsLife, PostsEffects, PostFeedEffects),
  ]);
}
