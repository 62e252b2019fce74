import { storedStates } from '../state-cache/stored-states';
import { createSearchSlice } from './search-slice';
import { toMessageResult, toPostResult } from './search-results';

export const searchMessages = createSearchSlice({
  name: 'search-messages',
  source: 'Search Messages',
  kind: 'CHAT_MESSAGE',
  stored: storedStates.searchMessages,
  toResult: toMessageResult,
});

export const searchPosts = createSearchSlice({
  name: 'search-posts',
  source: 'Search Posts',
  kind: 'POST',
  stored: storedStates.searchPosts,
  toResult: toPostResult,
});
