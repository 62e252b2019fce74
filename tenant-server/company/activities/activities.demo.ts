import { demoId } from '../demo-id';
import { type PastPost } from '../posts/posts.demo';
import { type Activity } from './activities';

/** What authors have heard of the posts of the last weeks: every comment, and the first to react. */
export function demoActivities(posts: PastPost[]): Activity[] {
  return posts.flatMap(({ post, comments, reactions }) => {
    const about = {
      recipientId: post.author_id,
      topic_type: 'POST_AUTHOR',
      entity_id: post.post_id,
      parent_id: post.group_id,
    } as const;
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
