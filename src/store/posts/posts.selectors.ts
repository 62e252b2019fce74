import { type Post } from '@kavo/model/posts/post';
import { createSelector } from '@ngrx/store';
import { postsFeature } from './posts.reducer';

/** A post of the strip above the news. */
export interface HighlightedPost {
  postId: string;
  groupId: string;
  title: string;
  body: string;
  imageSrc?: string;
  updatedAt: Date;
}

const selectAllPosts = createSelector(postsFeature.selectIds, postsFeature.selectEntities, (ids, posts) =>
  ids.flatMap((id) => posts[id] ?? []),
);

export const PostsSelectors = {
  ...postsFeature,
  selectAllPosts,
  selectHighlightedPosts: createSelector(selectAllPosts, (posts) => {
    const now = new Date();
    return posts
      .filter(
        ({ highlightedUntil, publishedAt, deleted }) =>
          highlightedUntil && highlightedUntil > now && publishedAt && !deleted,
      )
      .sort((a, b) => (b.publishedAt?.getTime() ?? 0) - (a.publishedAt?.getTime() ?? 0))
      .map(toHighlight);
  }),
};

function toHighlight({ id, groupId, title, body, attachments, updatedAt }: Post): HighlightedPost {
  const image = attachments.find(({ tag }) => tag === 'Image');
  return { postId: id, groupId, title, body, updatedAt, imageSrc: image?.srcSet.x500 };
}
