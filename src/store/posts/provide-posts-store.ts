import { makeEnvironmentProviders, type EnvironmentProviders } from '@angular/core';
import { provideEffects } from '@ngrx/effects';
import { provideState } from '@ngrx/store';
import { postCommentsEffects } from '../post-comments/post-comments.effects';
import { postCommentsFeature } from '../post-comments/post-comments';
import { PostFeedEffects } from './post-feeds.effects';
import { postFeedsFeature } from './post-feeds.reducer';
import { PostsEffects, postsLife } from './posts.effects';
import { postsFeature } from './posts.reducer';

export function providePostsStore(): EnvironmentProviders {
  return makeEnvironmentProviders([
    provideState(postsFeature),
    provideState(postFeedsFeature),
    provideState(postCommentsFeature),
    provideEffects(postsLife, PostsEffects, PostFeedEffects, postCommentsEffects),
  ]);
}
