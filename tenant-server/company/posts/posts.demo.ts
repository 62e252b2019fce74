/*
 * Invents the past of the demo company: posts with their comments, reactions, votes and viewers.
 * Stories written by hand are filled up with routine posts, sorted by age and numbered within
 * their group, then each gets its answers. Chance is drawn from dice that are seeded with the id
 * of the post, so a post that stays the same gets the same throws again. Times count back from
 * `now`, and a negative age means a post that is still scheduled.
 */
import { type ReactionTypeCoreApiModel } from '../../../src/core-api/reaction.dto';
import { atStart } from '../at-start';
import { type Comment } from '../comments/comments';
import { demoId } from '../demo-id';
import { languageOf } from '../language-of';
import { type Post } from './posts';
import { routinePosts } from './routine.demo';
import { type DemoPost, raffle, stories } from './stories.demo';

const HOUR = 60 * 60 * 1000;

/** Of the posts of the last day, people have yet to hear. */
const LAST_VISIT = 20 * HOUR;

/** A post with all that people did about it. */
export type PastPost = {
  post: Post;
  comments: Comment[];
  reactions: [userId: string, type: ReactionTypeCoreApiModel][];
  /**
   * Those who have seen the post; its author isn't among them, and for a scheduled post the list
   * is empty.
   */
  viewerIds: string[];
};

/** The last weeks of the company, with as many posts as `DEMO_POSTS` says; the oldest comes first. */
export function demoPast(now: Date): { posts: PastPost[]; lastVisit: string } {
  // With 200 or fewer the raffle is left out. A count below the number of stories asks for no
  // routine posts but drops no story.
  const count = Number(process.env['DEMO_POSTS'] ?? 200);
  // The last number given out in each group. Numbering follows the sort, so within a group an
  // older post has the smaller number, and scheduled ones come last.
  const numbers = new Map<string, number>();
  const told = count > 200 ? [...stories, raffle] : stories;
  const posts = atStart([...told, ...routinePosts(now, Math.max(0, count - told.length))])
    .sort((one, other) => other.hoursAgo - one.hoursAgo)
    .map((story) => {
      const { group_id: groupId } = story.group;
      const number = (numbers.get(groupId) ?? 0) + 1;
      numbers.set(groupId, number);
      return withAnswers(story, number, now);
    });
  return { posts, lastVisit: new Date(now.getTime() - LAST_VISIT).toISOString() };
}

function withAnswers(story: DemoPost, number: number, now: Date): PastPost {
  const { group, by, hoursAgo, title, key = '', body = '', files = [], survey, mood = 'THUMBS_UP' } = story;
  // `key` tells apart posts with the same title, which would otherwise share an id and their dice.
  const id = demoId(`${title} ${key}`);
  // The order of the throws is part of the result: viewers, votes, who reacts, then with what. A
  // throw added in between changes all that follow for this post.
  const dice = diceOf(id);
  const isPublished = hoursAgo >= 0;
  const date = new Date(now.getTime() - hoursAgo * HOUR);
  const text = typeof body === 'string' ? body : body.map(({ insert }) => insert).join('');
  const { highlightedForHours: highlight } = story;

  const others = [...group.members.keys()].filter((userId) => userId !== by.user_id);
  // About 85 of 100 have seen a post from before the last visit, 40 of 100 a newer one.
  const viewerIds = isPublished
    ? others.filter(() => dice() < (hoursAgo * HOUR > LAST_VISIT ? 0.85 : 0.4))
    : [];
  // Squaring favours the first choices. With four of them, a throw of 0.5 gives 0.25 * 4 = 1, the
  // second choice; every throw below that falls on the first, so it gets about half of the votes.
  // A throw stays below 1, so the index stays within the list.
  const votes = viewerIds.map((userId) => ({
    userId,
    choice: Math.floor(dice() ** 2 * (survey?.length ?? 0)),
  }));
  // Drawn from the viewers, so nobody reacts to a post unseen. Where the group has interactions
  // switched off, the dice aren't thrown.
  const reactingIds = viewerIds.filter(() => group.post_interaction_features_enabled && dice() < 0.6);

  return {
    post: {
      post_id: id,
      group_id: group.group_id,
      author_id: by.user_id,
      created_at: (isPublished ? date : now).toISOString(),
      published: isPublished,
      published_at: isPublished ? date.toISOString() : null,
      scheduled_at: isPublished ? null : date.toISOString(),
      deleted: false,
      sequence_number: number,
      title,
      body: text.trim(),
      formatted_body: typeof body === 'string' ? [{ insert: `${body}\n` }] : body,
      attachments: files.map((file, index) => ({ ...file, order_number: index })),
      highlighted_until: highlight ? new Date(now.getTime() + highlight * HOUR).toISOString() : null,
      language: languageOf(`${title} ${text}`),
      survey: survey && {
        type: 'SINGLE_CHOICE',
        choices: survey.map((choice, index) => ({
          id: demoId(`${id} ${choice}`),
          title: choice,
          voters: new Set(votes.filter((vote) => vote.choice === index).map(({ userId }) => userId)),
        })),
      },
    },
    comments: commentsOf(story, id, date, now),
    reactions: reactingIds.map((userId) => [userId, dice() < 0.6 ? mood : 'THUMBS_UP']),
    viewerIds,
  };
}

/** One every quarter of an hour, or faster when the post is newer than that. */
function commentsOf({ group, comments = [] }: DemoPost, postId: string, date: Date, now: Date): Comment[] {
  // The extra 1 keeps the last comment of a published post from reaching `now`: a post one hour
  // old with five comments gets one every 60 / 6 = 10 minutes, the last of them ten minutes ago.
  const pause = Math.min(HOUR / 4, (now.getTime() - date.getTime()) / (comments.length + 1));
  // An empty text in a story stands for a comment that was deleted.
  return comments.map(([by, text], index) => ({
    comment_id: demoId(`${postId} comment ${index}`),
    post_id: postId,
    group_id: group.group_id,
    author_id: by.user_id,
    created_at: new Date(date.getTime() + (index + 1) * pause).toISOString(),
    sequence_number: index + 1,
    body: text,
    deleted: text === '',
    language: languageOf(text),
    attachments: [],
  }));
}

/** Numbers from 0 to 1 that fall the same way at every start. */
function diceOf(id: string): () => number {
  // Relies on the id beginning with eight hexadecimal digits, which make a 32-bit seed.
  let state = parseInt(id.slice(0, 8), 16);
  return () => {
    // `Math.imul` keeps the low 32 bits, which an ordinary product of this size would lose to
    // rounding; `>>> 0` makes the result unsigned, so no throw is negative.
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    // The state is at most 2 ** 32 - 1, so 0 can come up but 1 can't.
    return state / 2 ** 32;
  };
}
