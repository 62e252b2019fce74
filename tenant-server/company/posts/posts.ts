/*
 * Keeps a company’s posts and decides who finds them, who may change them and when they come out.
 * A new post is stored unpublished, then published at once or left to the clock until its date.
 * Reading passes through isVisible, and view turns the stored post into what one user gets to see.
 * Changes are made to the stored object itself, after which its readers and its author are told.
 * Deleted posts stay in the records with a flag, so whatever goes through all of them has to leave
 * those out.
 */
import { randomUUID } from 'node:crypto';
import { type ActivityDTO } from '../../../src/core-api/activities/activities.dto';
import { type GroupRoleDTO } from '../../../src/core-api/groups/groups.dto';
import {
  type PostContentDTO,
  type PostCreateDTO,
  type PostDTO,
  type PostsPageDTO,
  type PostUpdateDTO,
} from '../../../src/core-api/groups/posts.dto';
import { type RealTimeChangeKind } from '../../../src/core-api/real-time-update.dto';
import { type UserDTO } from '../../../src/core-api/users/users.dto';
import { refuseUnless } from '../../http/answer';
import { type Company } from '../company';
import { languageOf } from '../language-of';
import { pageOf } from '../paging';
import { Records } from '../records';
import { choiceSetOf, type Survey, surveyWith } from './survey';

/**
 * The stored form. What is left out depends on the reader, the group or other records, and view
 * adds it each time, so it can’t go stale here. The survey is kept with its votes and is missing
 * when the post has none.
 */
export type Post = Omit<
  PostDTO,
  'reactions' | 'comment_count' | 'post_interaction_features_enabled' | 'survey_choice_set'
> & { survey?: Survey };

export class Posts {
  private readonly posts = new Records<Post>('post', (post) => post.post_id);

  /**
   * Uses the company’s past, clock and reactions right away, so these have to exist before the
   * posts are made. Past posts that are already out pass through schedule without effect.
   */
  constructor(private readonly company: Company) {
    for (const { post, reactions } of company.past.posts) {
      this.schedule(this.posts.add(post));
      reactions.forEach(([userId, type]) => company.reactions.set(post.post_id, userId, type));
    }
  }

  /**
   * The post, when the actor may read it: 403 for people outside its group, 404 once it is deleted. Only the group's
   * administrators find it before it is published.
   */
  find(actor: UserDTO, groupId: string, postId: string): Post {
    const { role } = this.company.groups.enter(actor, groupId);
    const post = this.posts.find(postId);
    // The group is compared as well, because the role was looked up in the group from the path: a
    // role in one group must not open a post of another.
    refuseUnless(post?.group_id === groupId && isVisible(post, role), 404, `There is no post ${postId}`);
    return post;
  }

  /** Wherever it is, unless it is deleted. */
  findAnywhere(postId: string): Post | undefined {
    // Knows no actor and also returns scheduled posts, so the caller has to check who is asking,
    // as ReadMarks.postCount does.
    const post = this.posts.find(postId);
    return post?.deleted ? undefined : post;
  }

  /** Everything that the user may read. */
  visibleTo(userId: string): Post[] {
    // Looks up each role once instead of once per post. A group that the user isn’t in has no
    // entry, and isVisible takes the missing role for a no.
    const roles = new Map(
      this.company.groups.ofMember(userId).map((group) => [group.group_id, group.members.get(userId)?.role]),
    );
    return this.posts.all().filter((post) => isVisible(post, roles.get(post.group_id)));
  }

  /**
   * Independent of any reader: rights are up to the caller.
   */
  published(groupId: string): Post[] {
    return this.posts.all().filter((post) => post.group_id === groupId && post.published && !post.deleted);
  }

  /**
   * Null when nothing is published. The timestamps share one format, so sorting them as text sorts
   * them by time.
   */
  lastCreatedAt(groupId: string): string | null {
    const dates = this.published(groupId).map(({ created_at: createdAt }) => createdAt);
    return dates.sort().at(-1) ?? null;
  }

  get(actor: UserDTO, groupId: string, postId: string): PostDTO {
    return this.view(this.find(actor, groupId, postId), actor.user_id);
  }

  ofGroup(actor: UserDTO, groupId: string, query: URLSearchParams): PostsPageDTO {
    // Called for its refusal alone. Without it, outsiders would get an empty page instead of a
    // 403.
    this.company.groups.enter(actor, groupId);
    const posts = this.visibleTo(actor.user_id).filter((post) => post.group_id === groupId);
    return this.page(actor, posts, query);
  }

  /** What groups show in it. Scheduled posts come from every group that the actor administers. */
  newsFeed(actor: UserDTO, query: URLSearchParams): PostsPageDTO {
    const now = this.company.clock.timestamp();
    // Scheduled posts pass here whatever their group’s setting, and page then keeps either those
    // or the published ones. A post without highlighted_until compares as an empty text, which is
    // never later than now.
    const posts = this.visibleTo(actor.user_id)
      .filter((post) => !post.published || this.isInNewsFeed(post))
      .filter((post) => query.get('highlighted') !== 'true' || (post.highlighted_until ?? '') > now);
    return this.page(actor, posts, query);
  }

  isInNewsFeed({ group_id: groupId }: Post): boolean {
    return this.company.groups.find(groupId)?.show_posts_in_newsfeed ?? false;
  }

  create(actor: UserDTO, groupId: string, wanted: PostCreateDTO): PostDTO {
    const { group, role } = this.company.groups.enter(actor, groupId);
    // Stands before the look at client_content_id, so somebody without the right is refused even
    // when repeating a known id.
    refuseUnless(
      role !== 'MEMBER' || group.roles.member.includes('PUBLISH'),
      403,
      'Members may not publish in this group',
    );
    const survey = wanted.create_survey_choice_set_dto;
    // When a client sends the same id again, the callback doesn’t run: the first post comes back
    // as it is now, and nobody is told a second time.
    const post = this.posts.once(wanted.client_content_id, () => {
      // Starts unpublished in either case, so that publish is the one place where a post comes
      // out. Its number and created_at are provisional, as publish sets both anew.
      const post = this.posts.add({
        ...contentOf(wanted, role),
        attachments: this.company.files.describe(wanted.attachments),
        post_id: randomUUID(),
        group_id: groupId,
        author_id: actor.user_id,
        created_at: this.company.clock.timestamp(),
        deleted: false,
        published: false,
        scheduled_at: wanted.scheduled_at ?? null,
        sequence_number: this.nextNumber(groupId),
        survey: survey ? surveyWith(survey.type, survey.titles) : undefined,
      });
      if (post.scheduled_at) {
        this.schedule(post);
      } else {
        this.publish(post);
      }
      return post;
    });
    return this.view(post, actor.user_id);
  }

  change(actor: UserDTO, groupId: string, postId: string, wanted: PostUpdateDTO): PostDTO {
    const { post, role } = this.editable(actor, groupId, postId);
    const survey = wanted.update_survey_choice_set_dto;
    // All new values are worked out before the first is assigned, so a refusal in contentOf leaves
    // the post as it was. The former survey goes along to save the votes for choices that stay; an
    // update without a survey removes it.
    Object.assign(post, contentOf(wanted, role, post), {
      attachments: this.company.files.describe(wanted.attachments),
      updated_at: this.company.clock.timestamp(),
      survey: survey ? surveyWith(survey.survey_type, survey.titles, post.survey) : undefined,
    });
    // Without a new date the old one stays. Scheduling again is harmless even then: two callbacks
    // wait for the same moment, the first publishes, and the second finds the post published.
    if (!post.published) {
      post.scheduled_at = wanted.scheduled_at ?? post.scheduled_at;
      this.schedule(post);
    }
    // The entity is made for each reader, since reactions and survey votes look different to each.
    this.company.tell(this.readers(post), (userId) => ({
      type: 'PostDTO',
      action: 'UPDATE',
      entity: this.view(post, userId),
    }));
    this.tellAuthor(actor, post, 'POST_UPDATED');
    return this.view(post, actor.user_id);
  }

  delete(actor: UserDTO, groupId: string, postId: string): void {
    const { post } = this.editable(actor, groupId, postId);
    // Does not change who the readers are, as that depends on published alone: those who could see
    // the post learn that it is gone.
    post.deleted = true;
    this.announce(post, 'DELETE');
    this.tellAuthor(actor, post, 'POST_DELETED');
  }

  /** The post, when people may comment on it and react to it. */
  openForAnswers(actor: UserDTO, groupId: string, postId: string): Post {
    const post = this.find(actor, groupId, postId);
    refuseUnless(post.published && this.hasAnswers(post), 403, 'This post takes no comments or reactions');
    return post;
  }

  /** Everybody who finds the post in the group. */
  readers({ group_id: groupId, published }: Post): string[] {
    return this.company.groups.memberIds(groupId, published ? undefined : 'ADMIN');
  }

  tellAuthor(actor: UserDTO, post: Post, type: ActivityDTO['activity_type']): void {
    const { post_id: postId, group_id: groupId, title, author_id: authorId } = post;
    this.company.activities.report(
      actor,
      { activity_type: type, entity_id: postId, entity_content: title, parent_id: groupId },
      [[authorId, 'POST_AUTHOR']],
    );
  }

  /**
   * Authors may change their own posts, and everybody above a plain member those of others. As
   * find comes first, a scheduled post is a 404 for anyone but administrators, even for its
   * author.
   */
  private editable(actor: UserDTO, groupId: string, postId: string): { post: Post; role: GroupRoleDTO } {
    const { role } = this.company.groups.enter(actor, groupId);
    const post = this.find(actor, groupId, postId);
    refuseUnless(post.author_id === actor.user_id || role !== 'MEMBER', 403, 'The post is not yours');
    return { post, role };
  }

  /** Does nothing when the post has been moved, published or deleted until then. */
  private schedule(post: Post): void {
    const { scheduled_at: date } = post;
    if (date && !post.published) {
      // Callbacks are not cancelled when a post moves; each remembers the date it was made for. If
      // a post moves from one o’clock to three, the callback of one o’clock finds another date and
      // does nothing. This needs the stored object, not a copy.
      this.company.clock.at(date, () => {
        if (post.scheduled_at === date && !post.published && !post.deleted) {
          this.publish(post);
        }
      });
    }
  }

  /** To its readers it is as new as any other, however long ago it was written. */
  private publish(post: Post): void {
    // The new number and created_at make the post count as unread: ReadMarks compares both with
    // what a user has seen, and a post written before the last visit would otherwise pass for old.
    const now = this.company.clock.timestamp();
    Object.assign(post, {
      published: true,
      published_at: now,
      created_at: now,
      updated_at: null,
      sequence_number: this.nextNumber(post.group_id),
    });
    this.announce(post, 'CREATE');
  }

  /**
   * Deleted posts count too, so their numbers don’t return; an empty group begins with 1. Numbers
   * may have gaps: if the highest is 7, a new post is stored with 8, and publishing it finds that
   * 8 and gives it 9. Only their order matters.
   */
  private nextNumber(groupId: string): number {
    const numbers = this.posts.all().map((post) => (post.group_id === groupId ? post.sequence_number : 0));
    return Math.max(0, ...numbers) + 1;
  }

  private announce(post: Post, action: RealTimeChangeKind): void {
    const author = this.company.users.get(post.author_id);
    this.company.tell(this.readers(post), (userId) => ({
      type: 'PostWithShortAuthorDTO',
      action,
      entity: { post: this.view(post, userId), author },
    }));
  }

  /** Published posts begin with the newest, scheduled ones with the next to come. */
  private page(actor: UserDTO, posts: Post[], query: URLSearchParams): PostsPageDTO {
    // Anything but the exact text false asks for published posts, also no parameter at all.
    const isPublished = query.get('published') !== 'false';
    // The id in the key separates posts of the same moment, so that a page can end between them.
    // Published posts are taken from the end of the ascending order and scheduled ones from its
    // start.
    const { entries, cursor } = pageOf(
      posts.filter(({ published }) => published === isPublished),
      query,
      (post) => `${isPublished ? post.published_at : post.scheduled_at} ${post.post_id}`,
      isPublished ? 'end' : 'start',
    );
    const inOrder = isPublished ? entries.reverse() : entries;
    return { posts: inOrder.map((post) => this.view(post, actor.user_id)), cursor };
  }

  private hasAnswers({ group_id: groupId }: Post): boolean {
    return this.company.groups.find(groupId)?.post_interaction_features_enabled ?? false;
  }

  /**
   * The survey is taken out first, so that the stored votes don’t travel with the rest; the user
   * gets their own view of the choices instead.
   */
  private view({ survey, ...post }: Post, userId: string): PostDTO {
    return {
      ...post,
      reactions: this.company.reactions.counts(post.post_id, userId),
      comment_count: this.company.comments.count(post.post_id),
      post_interaction_features_enabled: this.hasAnswers(post),
      survey_choice_set: survey && choiceSetOf(survey, userId),
    };
  }
}

/**
 * No role means not in the group, and such a user sees nothing.
 */
function isVisible(post: Post, role: GroupRoleDTO | undefined): boolean {
  return !post.deleted && (role === 'ADMIN' || (role !== undefined && post.published === true));
}

/**
 * Only the group's administrators choose a time of publication, or write what is highlighted from the start. Whoever may
 * change a post may highlight it.
 */
function contentOf(
  wanted: PostContentDTO,
  role: GroupRoleDTO,
  former?: Post,
): Omit<PostContentDTO, 'attachments' | 'scheduled_at'> & Pick<Post, 'language'> {
  const { title, body, formatted_body, highlighted_until, scheduled_at } = wanted;
  refuseUnless(title, 400, 'A post needs a title');
  // For all but administrators, a date passes only if it is the one the post already has, so a
  // client may send back what it received. Highlighting passes only with a former post, which
  // means in a change.
  refuseUnless(
    role === 'ADMIN' ||
      ((!highlighted_until || former !== undefined) &&
        (!scheduled_at || scheduled_at === former?.scheduled_at)),
    403,
    'You do not administer this group',
  );
  // What the client leaves out becomes null, so a change has to repeat highlighted_until to keep
  // it. The date of publication is missing here because create and change treat it differently.
  return {
    title,
    body,
    formatted_body: formatted_body ?? null,
    highlighted_until: highlighted_until ?? null,
    language: languageOf(`${title} ${body}`),
  };
}
