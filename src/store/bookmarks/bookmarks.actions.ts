import { createActionGroup, emptyProps, props } from '@ngrx/store';

export interface Bookmark {
  postId: string;
  groupId: string;
}

/** The posts that the signed-in user has saved for later. */
export const BookmarksActions = createActionGroup({
  source: 'Bookmarks',
  events: {
    'Bookmarks Load Requested': emptyProps(),
    /** With the ids of those that were held when they were asked for. */
    'Bookmarks Loaded': props<{ bookmarks: Bookmark[]; asked: string[] }>(),
    'Bookmarks Load Failed': emptyProps(),
    /** The user has opened the page of saved posts. */
    'Saved Posts Opened': emptyProps(),
    /** The posts of the list are there, but for those that could not be loaded. */
    'Saved Posts Loaded': emptyProps(),
    'Bookmark Toggled': props<Bookmark>(),
    'Bookmark Added': props<Bookmark>(),
    'Bookmark Removed': props<Bookmark>(),
    'Add Confirmed': props<Bookmark>(),
    'Remove Confirmed': props<Bookmark>(),
    /** Both take back what the server refused. */
    'Add Refused': props<Bookmark & { error: unknown }>(),
    'Remove Refused': props<Bookmark & { error: unknown }>(),
    /** The post is not there any more, or not for this user. */
    'Post Gone': props<{ postId: string }>(),
  },
});
