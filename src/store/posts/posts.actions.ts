import { type Asked } from '@kavo/model/answers';
import { type Post, type PostTranslation, type SurveyChoice } from '@kavo/model/posts/post';
import { type ReactionType } from '@kavo/model/reactions';
import { type TranslationStatus } from '@kavo/model/translation-status';
import { createActionGroup, props } from '@ngrx/store';
import { type PostsState } from './posts.state';

interface PostAddress {
  groupId: string;
  postId: string;
}

interface PostReaction {
  post: Post;
  reaction: ReactionType;
}

interface SurveyVote {
  post: Post;
  /** Every choice of the survey, as it is after the vote. */
  surveyChoices: SurveyChoice[];
}

export const PostsActions = createActionGroup({
  source: 'Store/Posts',
  events: {
    'Group Posts Loaded from Cache': props<{ loadedState: PostsState }>(),
    'Upsert Single Post': props<{ post: Post; asked: Asked<Post> }>(),
    'Upsert Many Posts': props<{ posts: Post[]; asked: Asked<Post> }>(),
    /** The whole list of highlights, which replaces the former one. */
    'Highlights Loaded': props<{ postIds: string[]; asked: Asked<Post> }>(),
    /** The server does not know of them yet. */
    'Unsent Deletions Found': props<{ postIds: string[] }>(),
    'Delete Post Success': props<PostAddress>(),
    'Delete Post Fail': props<{ postId: string }>(),
    'Actor Reacted': props<PostReaction>(),
    'Actor Disliked Post': props<PostReaction>(),
    'Translate Post': props<PostAddress & { language: string }>(),
    'Update Show Translation': props<{ id: string; showTranslation: boolean }>(),
    'Vote Survey Choice': props<SurveyVote>(),
  },
});

export const PostsApiActions = createActionGroup({
  source: 'API/Posts',
  events: {
    'Delete Post': props<PostAddress>(),
    'Post Not Found': props<PostAddress>(),
    'Post Request Failed': props<PostAddress & { responseStatus: number }>(),
    'Actor Reacted Failure': props<PostReaction & { error: unknown }>(),
    'Actor Disliked Post Failure': props<PostReaction & { error: unknown }>(),
    'Update Translate Post Status': props<{ postId: string; status: TranslationStatus }>(),
    'Translate Post Complete': props<{ postId: string; translation: Omit<PostTranslation, 'status'> }>(),
    'Vote Survey Choice Success': props<SurveyVote>(),
    /** With the vote that was refused; the post of the payload has the former one. */
    'Vote Survey Choice Failure': props<SurveyVote & { error: unknown }>(),
  },
});
