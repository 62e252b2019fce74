/*
 * Makes up the activities that a company starts with. Recent ones follow from the comments and
 * reactions of past posts; older ones are copies of those meant for `ada`, moved back in time, so
 * just that one user gets a long list.
 */
import { demoId } from '../demo-id';
import { type PastPost } from '../posts/posts.demo';
import { ada } from '../users/users.demo';
import { type Activity } from './activities';

const HOUR = 60 * 60 * 1000;

export function demoActivities(posts: PastPost[]): Activity[] {
  const recent = recentActivities(posts);
  return [...recent, ...olderActivities(recent.filter(({ recipientId }) => recipientId === ada.user_id))];
}

/** Years of the same, as many as `DEMO_ACTIVITIES` says, about posts that are long gone. */
function olderActivities(recent: Activity[]): Activity[] {
  // Without recent entries this is `Infinity`, which no date can hold; the count below is then 0,
  // so it isn't used.
  const oldest = Math.min(...recent.map((activity) => Date.parse(activity.created_at)));
  const count = recent.length && Number(process.env['DEMO_ACTIVITIES'] ?? 0);
  // With 4 recent ones, index 5 copies the second, shares `older post 1` with 3 and 4, and lies 6
  // hours before the oldest.
  return Array.from({ length: count }, (_, index) => ({
    ...(recent[index % recent.length] as Activity),
    id: demoId(`older activity ${index}`),
    entity_id: demoId(`older post ${Math.floor(index / 3)}`),
    created_at: new Date(oldest - (index + 1) * HOUR).toISOString(),
  }));
}

/** What authors have heard of the posts of the last weeks: every comment, and the first to react. */
function recentActivities(posts: PastPost[]): Activity[] {
  return posts.flatMap(({ post, comments, reactions }) => {
    const about = {
      recipientId: post.author_id,
      topic_type: 'POST_AUTHOR',
      entity_id: post.post_id,
      parent_id: post.group_id,
    } as const;
    // Authors hear nothing of their own comments, nor of deleted ones.
    return [
      ...comments
        .filter((comment) => !comment.deleted && comment.author_id !== post.author_id)
        .map((comment) => ({
          ...about,
          id: demoId(`${comment.comment_id} activity`),
          author_id: comment.author_id,
          activity_type: 'POST_COMMENT_CREATED' as const,
          entity_content: comment.body,
          created_at: comment.created_at,
        })),
      ...reactions.slice(0, 2).map(([userId]) => ({
        ...about,
        id: demoId(`${post.post_id} ${userId} activity`),
        author_id: userId,
        activity_type: 'POST_RECEIVED_REACTION' as const,
        entity_content: post.title,
        created_at: post.created_at,
      })),
    ];
  });
}
