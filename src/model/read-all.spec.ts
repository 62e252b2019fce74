/*
 * Checks with real posts how lists are read: a bad record or part is lost alone, and a missing
 * list is an error.
 */
import { type PostDTO } from '@kavo/core-api/groups/posts.dto';
import { fromPostDto } from './posts/post.mapper';
import { readAll } from './read-all';

/**
 * Little more than what a post cannot do without: its two ids and its creation date.
 */
const dto = { post_id: 'p', group_id: 'g', created_at: '2024-03-01T10:00:00Z' } as PostDTO;
const read = (...posts: unknown[]) => readAll(posts as PostDTO[], fromPostDto);

describe('a list of the server', () => {
  beforeEach(() => {
    // Keeps the expected reports out of the output and lets the case inspect them.
    vi.spyOn(console, 'error').mockReturnValue();
  });

  it('lacks the records that cannot be read, which are reported', () => {
    // Four fail: null, an empty object, a missing id and a date that cannot be parsed.
    const posts = read(null, {}, dto, { ...dto, post_id: undefined }, { ...dto, created_at: 'soon' });

    expect(posts).toMatchObject([{ id: 'p', title: '', commentsCount: 0, attachments: [], reactions: [] }]);
    // There is one report for the whole list, carrying only the first error.
    expect(console.error).toHaveBeenCalledExactlyOnceWith(
      '[Model] 4 of 5 records could not be read',
      expect.any(TypeError),
    );
  });

  it('has the other parts of a record of which one cannot be read', () => {
    // A picture given as a bare address instead of an object with an id is dropped from the body.
    const picture = { insert: { image: 'https://pictures.example/q.png' } };
    const [post] = read({
      ...dto,
      formatted_body: [null, picture, { insert: 'Hello\n', attributes: null }],
      attachments: [{ file_name: 'lost.png' }, { file_id: 'f' }],
      reactions: 'many',
    });

    expect(post).toMatchObject({
      formattedBody: [{ insert: 'Hello\n' }],
      attachments: [{ tag: 'Document' }],
    });
  });

  it('is not taken for empty where there is none', () => {
    // Returning an empty list here would make a broken answer look like one without records.
    expect(() => readAll(undefined as unknown as PostDTO[], fromPostDto)).toThrow(TypeError);
  });
});
