import { createActionGroup, props } from '@ngrx/store';

export interface PostSeen {
  /** Of the post. */
  id: string;
  /** When the user saw it. */
  createdAt: string;
  /** Whether the server knows. */
  synced?: boolean;
}

export interface PostSeenCount {
  id: string;
  count: number;
}

/** Which posts the user has seen, and how often others have seen those that the user may ask about. */
export const PostSeenActions = createActionGroup({
  source: 'PostSeen',
  events: {
    'Mark Post As Seen': props<{ postSeen: PostSeen }>(),
    'Restored PostSeen Entities': props<{ entities: PostSeen[] }>(),
    'Send PostSeen': props<{ data: PostSeen[] }>(),
    'Send PostSeen Success': props<{ keys: string[] }>(),
    'Send PostSeen Failure': props<{ error: unknown }>(),
    'Fetch Count By PostId Success': props<PostSeenCount>(),
    'Fetch Count By PostId Failure': props<{ error: unknown }>(),
  },
});
