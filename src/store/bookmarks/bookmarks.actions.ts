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
    'Bookmarks Loaded': props<{ bookmarks: Bookmark[] }>(),
    'Bookmarks Load Failed': emptyProps(),
    /** The user looks at them. */
    'Saved Posts Opened': emptyProps(),
    /** As far as they could be. */
    'Saved Posts Loaded': emptyProps(),
    'Bookmark Toggled': props<Bookmark>(),
    'Bookmark Added': props<Bookmark>(),
    'Bookmark Removed': props<Bookmark>(),
    /** Both take back what the server refused. */
    'Add Refused': props<Bookmark>(),
    'Remove Refused': props<Bookmark>(),
    /** The post is not there any more, or not for this user. */
    'Post Gone': props<{ postId: string }>(),
  },
});
