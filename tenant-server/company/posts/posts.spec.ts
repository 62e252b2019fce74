/*
 * Runs the posts of a demo company through their life: planned, published, read, voted on, changed
 * and deleted. Each test opens a company of its own, so nothing that one test writes reaches
 * another. The tests call the company’s objects directly, without HTTP, and find refusals by the
 * status in the error’s text. What users are told in real time is read through told, and time
 * passes when a test moves the company’s clock.
 */
import { describe, expect, it } from 'vitest';
import { type CursorDTO } from '../../../src/core-api/cursor.dto';
import { type PostCreateDTO, type PostUpdateDTO } from '../../../src/core-api/groups/posts.dto';
import { openCompany } from '../company.fixture';
import { demoAttachments } from '../files/files.demo';
import { allOfAcme, cycling, earlyShift, lostAndFound, warehouse } from '../groups/groups.demo';
import { ada, ben, carla, deniz } from '../users/users.demo';

const hour = 3_600_000;
/**
 * Every post made here has the same client_content_id unless a test sets another. Within one
 * company a second create with it gives back the first post.
 */
const post = (content: Partial<PostCreateDTO> = {}): PostCreateDTO => ({
  title: 'Stocktaking',
  body: 'We start at seven',
  attachments: [],
  client_content_id: 'a client’s id',
  create_survey_choice_set_dto: null,
  ...content,
});
const changed = (content: Partial<PostUpdateDTO> = {}): PostUpdateDTO => ({
  title: 'Stocktaking',
  body: 'We start at seven',
  attachments: [],
  update_survey_choice_set_dto: null,
  ...content,
});
const query = (text: string) => new URLSearchParams(text);

describe('posts', () => {
  it('appear to everybody when they are due, and only to administrators before', () => {
    const { company, told } = openCompany();
    const { posts, clock, groups } = company;
    const groupId = earlyShift.group_id;
    // Counted from the company’s clock, which the test moves, so that the dates fit it.
    const inHours = (hours: number) => new Date(clock.now().getTime() + hours * hour).toISOString();
    const scheduled = posts.create(ben, groupId, post({ scheduled_at: inHours(1) }));
    const { post_id: id } = scheduled;
    // Planning a post takes an administrator, so ben is one here. Ada is a member without that
    // role: her list is empty, and the post itself is a 404 for her.
    expect(scheduled.published).toBe(false);
    expect(posts.ofGroup(ben, groupId, query('count=5&published=false')).posts).toEqual([scheduled]);
    expect(posts.ofGroup(ada, groupId, query('count=5&published=false')).posts).toEqual([]);
    expect(() => posts.get(ada, groupId, id)).toThrow('404');

    // The post moves from one hour ahead to three. After two hours the first date has passed and
    // nothing may come out; after four the second has passed too, and the post is there.
    posts.change(ben, groupId, id, changed({ scheduled_at: inHours(3) }));
    clock.forward(2 * hour);
    expect(told(ada, 'PostWithShortAuthorDTO', 'CREATE')).toEqual([]);
    clock.forward(2 * hour);
    const unread = () =>
      groups.listOf(ada).group_memberships.find(({ group }) => group.group_id === groupId)?.unread_count;
    expect(told(ada, 'PostWithShortAuthorDTO', 'CREATE')).toMatchObject([
      { post: { post_id: id, published: true }, author: { user_id: ben.user_id } },
    ]);
    // Ben was told nothing when he planned the post, and once when it came out, although it was
    // scheduled twice.
    expect(told(ben, 'PostWithShortAuthorDTO', 'CREATE')).toHaveLength(1);
    expect(posts.newsFeed(ada, query('count=1')).posts).toMatchObject([{ post_id: id }]);

    // Read before and after the marking, since the demo group may have other unread posts: just
    // the difference of one counts. The unknown id must not disturb the known one.
    const before = unread();
    company.readMarks.markPosts(ada, {
      postSeenDTOs: {
        post_seens: [
          { post_id: 'gone', created_at: clock.timestamp() },
          { post_id: id, created_at: clock.timestamp() },
        ],
      },
    });
    expect(unread()).toBe((before ?? 0) - 1);
    // Ben is both the author and an administrator, so he is named twice as a receiver, yet one
    // message is expected.
    expect(told(ben, 'ReadPostSeenCountResponseDTO', 'UPDATE')).toEqual([{ post_id: id, count: 1 }]);
  });

  it('know the sizes of their pictures, which the client does not send', () => {
    const { posts } = openCompany().company;
    // Width and height are taken off, as a client would send the picture, and must come back from
    // the company’s files.
    const { width, height, ...picture } = demoAttachments.warehouse;
    const { post_id: id, attachments } = posts.create(
      ben,
      warehouse.group_id,
      post({ attachments: [picture] }),
    );
    // A change replaces the attachments, so the sizes have to be filled in again and not just at
    // creation.
    posts.change(ben, warehouse.group_id, id, changed({ attachments: [picture] }));
    const changedPost = posts.get(ben, warehouse.group_id, id);
    expect([attachments, changedPost.attachments]).toEqual([
      [{ ...picture, width, height }],
      [{ ...picture, width, height }],
    ]);
  });

  it('are written once, however often they are sent', () => {
    const { company, told } = openCompany();
    // Both calls carry the same client_content_id, which is what makes the second one a
    // repetition.
    const write = () => company.posts.create(ben, warehouse.group_id, post());
    expect(write().post_id).toBe(write().post_id);
    expect(told(ben, 'PostWithShortAuthorDTO', 'CREATE')).toHaveLength(1);
  });

  it('can be read by members, and changed by those who may', () => {
    const { posts } = openCompany().company;
    const { group_id: groupId } = allOfAcme;
    // Carla may publish here and ben may not, but she is no administrator: she can’t highlight a
    // new post, though she can highlight it afterwards.
    const { post_id: id } = posts.create(carla, groupId, post());
    const highlighted_until = new Date(Date.now() + hour).toISOString();

    expect(() => posts.ofGroup(carla, warehouse.group_id, query('count=5'))).toThrow('403');
    // The post exists, but in another group than the one asked for.
    expect(() => posts.get(ada, warehouse.group_id, id)).toThrow('404');
    expect(posts.get(ben, groupId, id).title).toBe('Stocktaking');
    expect(() => posts.create(ben, groupId, post())).toThrow('403');
    expect(() => posts.change(ben, groupId, id, changed())).toThrow('403');
    // Needs an id of its own: with the first one, create would return the existing post before it
    // looks at the highlighting.
    expect(() =>
      posts.create(carla, groupId, post({ client_content_id: 'another', highlighted_until })),
    ).toThrow('403');

    const highlights = () => posts.newsFeed(ben, query('count=1&highlighted=true')).posts;
    expect(highlights()).not.toMatchObject([{ post_id: id }]);
    posts.change(carla, groupId, id, changed({ highlighted_until }));
    expect(highlights()).toMatchObject([{ post_id: id }]);
    // An update without highlighted_until ends the highlighting.
    posts.change(carla, groupId, id, changed());
    expect(highlights()).not.toMatchObject([{ post_id: id }]);

    posts.delete(ada, groupId, id);
    expect(() => posts.get(carla, groupId, id)).toThrow('404');
  });

  it('keep the votes for choices that are still there', () => {
    const { company, told } = openCompany();
    const { posts, postAnswers } = company;
    const { group_id: groupId } = warehouse;
    const { post_id: id, survey_choice_set: set } = posts.create(
      ben,
      groupId,
      post({ create_survey_choice_set_dto: { titles: ['Tea', 'Coffee'], type: 'SINGLE_CHOICE' } }),
    );
    // The choices come in the order of their titles; the empty defaults only satisfy the compiler.
    const [tea = '', coffee = ''] = set?.choices.map((choice) => choice.survey_choice_id) ?? [];
    const vote = (choiceId: string) => ({ updates: [{ survey_choice_id: choiceId, checked: true }] });
    postAnswers.vote(ada, groupId, id, vote(tea));
    // With a single choice, the vote for coffee takes back the one for tea. Deniz then votes for
    // tea, so that each has one vote of two, which is 50 percent.
    postAnswers.vote(ada, groupId, id, vote(coffee));
    postAnswers.vote(deniz, groupId, id, vote(tea));

    const counts = (checked: boolean) => ({ checked, vote_count_absolute: 1, vote_count_in_percent: 50 });
    expect(told(ada, 'PostSurveyChoiceSetUpdateDTO', 'UPDATE').at(-1)?.choice_updates).toEqual([
      { survey_choice_id: tea, ...counts(false) },
      { survey_choice_id: coffee, ...counts(true) },
    ]);
    // Tea goes, and the vote of deniz with it. Coffee keeps its id and ada’s vote, now one of one,
    // which is 100 percent, and Water starts at zero.
    const titles = ['Coffee', 'Water'];
    const change = changed({ update_survey_choice_set_dto: { titles, survey_type: 'SINGLE_CHOICE' } });
    posts.change(ben, groupId, id, change);
    expect(posts.get(ada, groupId, id).survey_choice_set?.choices).toMatchObject([
      { survey_choice_id: coffee, checked: true, vote_count_in_percent: 100 },
      { title: 'Water', vote_count_absolute: 0 },
    ]);
  });

  it('come to the news feed page by page, from the groups that show them there', () => {
    const { posts } = openCompany().company;
    const dates: string[] = [];
    const groupIds = new Set<string>();
    let cursor: CursorDTO | undefined;
    // Asks for the first page without a cursor, then passes on the last page’s before until
    // nothing is left.
    do {
      const page = posts.newsFeed(
        ben,
        new URLSearchParams({ count: '20', ...(cursor?.before && { before: cursor.before }) }),
      );
      // Date and id together, the same key by which Posts sorts published posts, so that posts of
      // the same moment have a fixed order too.
      dates.push(...page.posts.map((each) => `${each.published_at} ${each.post_id}`));
      page.posts.forEach((each) => groupIds.add(each.group_id));
      ({ cursor } = page);
    } while (cursor.has_more);
    // An empty feed would pass the next check as well.
    expect(dates.length).toBeGreaterThan(100);
    // The set drops repetitions and the sorting puts the newest first, so equality shows that no
    // post came twice and none out of order.
    expect(dates).toEqual([...new Set(dates)].sort().reverse());
    expect(groupIds).toContain(cycling.group_id);
    expect(groupIds).not.toContain(lostAndFound.group_id);
  });
});
