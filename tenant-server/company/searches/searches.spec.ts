/*
 * Checks the post search on a company from the fixture: ben writes a post, and searches with one
 * hit per page show what matches, who may see it and how paging goes on.
 */
import { expect, it } from 'vitest';
import { openCompany } from '../company.fixture';
import { warehouse } from '../groups/groups.demo';
import { ben, carla } from '../users/users.demo';

it('finds posts that hold all the words, for those who may read them', () => {
  const { company } = openCompany();
  company.posts.create(ben, warehouse.group_id, {
    title: 'Oil (again)',
    body: 'Oil on the floor of the ANNEXE',
    attachments: [],
    client_content_id: 'post',
    create_survey_choice_set_dto: null,
  });
  const find = (user: typeof ben, words: string[], cursor: string | null = null) =>
    company.searches.find(user, { search_options: { POST: { cursor, count: 1 } }, search_strings: words })
      .POST;

  // Case does not matter, and the words may sit in different fields, here one in the title and one
  // in the body.
  expect(find(ben, ['(AGAIN)', 'annexe'])).toMatchObject({
    results: [{ title: 'Oil <b>(again)</b>', body: 'Oil on the floor of the <b>ANNEXE</b>' }],
    has_more: false,
  });
  expect(find(carla, ['(again)'])?.results).toEqual([]);
  expect(find(ben, [''])?.results).toEqual([]);

  const first = find(ben, ['annexe']);
  expect(first?.has_more).toBe(true);
  // The cursor of the first page leads on to an older post.
  const second = find(ben, ['annexe'], first?.cursor)?.results[0];
  expect(second?.created_at).toBeTruthy();
  expect(second?.created_at.localeCompare(first?.results[0]?.created_at ?? '')).toBe(-1);
});
