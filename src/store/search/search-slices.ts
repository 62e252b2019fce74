import { createSearchSlice } from './search-slice';
import { toMessageResult, toPostResult } from './search-results';

export const searchMessages = createSearchSlice({
  name: 'search-messages',
  source: 'Search Messages',
  kind: 'CHAT_MESSAGE',
  cacheVersion: '5799',
  toResult: toMessageResult,
});

export const searchPosts = createSearchSlice({
  name: 'search-posts',
  source: 'Search Posts',
  kind: 'POST',
  cacheVersion: '5358',
  toResult: toPostResult,
});
