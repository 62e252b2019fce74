/*
 * Searches posts and chat messages for an actor. Each kind that the request names starts from the
 * entries the actor may see, and one shared function then filters, sorts, pages and marks them.
 * Nothing is indexed or kept between calls, so a search reads the current entries afresh.
 */
import {
  type PostSearchHitDTO,
  type SearchPageDTO,
  type SearchRequestDTO,
  type SearchResultsDTO,
} from '../../../src/core-api/search/search.dto';
import { type UserDTO } from '../../../src/core-api/users/users.dto';
import { type Company } from '../company';
import { newestFirst, pageOf } from '../paging';

type Hit = { created_at: string; title?: string; body: string; file_names?: string[] };

export class Searches {
  constructor(private readonly company: Company) {}

  find(
    actor: UserDTO,
    { search_options: options, search_strings: strings }: SearchRequestDTO,
  ): SearchResultsDTO {
    // A blank word would match every text, so it is dropped here.
    const words = strings.filter((word) => word.trim());
    // A kind that was not asked for has no key in the answer, rather than an empty page.
    return {
      ...(options.POST && {
        POST: pageOfHits(this.posts(actor), words, options.POST, (hit) => hit.post_id),
      }),
      ...(options.CHAT_MESSAGE && {
        CHAT_MESSAGE: pageOfHits(
          this.company.chats.messages.hits(actor),
          words,
          options.CHAT_MESSAGE,
          (hit) => hit.message_id,
        ),
      }),
    };
  }

  private posts({ user_id: userId }: UserDTO): PostSearchHitDTO[] {
    return this.company.posts.visibleTo(userId).map((post) => ({
      post_id: post.post_id,
      group_id: post.group_id,
      author_id: post.author_id,
      created_at: post.created_at,
      title: post.title,
      body: post.body,
      published: post.published ?? true,
      image_id: post.attachments.find(({ mime_type: type }) => type.startsWith('image/'))?.file_id ?? null,
      file_names: post.attachments.map(({ file_name: name }) => name),
    }));
  }
}

/** Those that hold all the words, the newest first, with bold tags around what was found. */
function pageOfHits<Entry extends Hit>(
  entries: Entry[],
  words: string[],
  { cursor: after, count }: { cursor: string | null; count: number },
  idOf: (entry: Entry) => string,
): SearchPageDTO<Entry> {
  // Words are taken literally: "(again)" becomes "\(again\)" and is no group. Only characters that
  // the u flag lets one escape are listed; an escaped hyphen, for one, would throw.
  const patterns = words.map((word) => word.replace(/[\\^$.*+?()[\]{}|/]/g, '\\$&'));
  const marks = new RegExp(patterns.join('|'), 'giu');
  const mark = (text: string) => text.replace(marks, '<b>$&</b>');
  const found = entries.filter(({ title = '', body, file_names: names = [] }) => {
    // One text for all fields, so one word may be in the title and another in a file name.
    const text = [title, body, ...names].join('\n');
    // Without the length check, no words would match everything, as every() is true for an empty
    // list.
    return words.length > 0 && patterns.every((pattern) => new RegExp(pattern, 'iu').test(text));
  });
  const query = new URLSearchParams({ count: String(count), ...(after !== null && { after }) });
  const page = pageOf(found, query, (entry) => newestFirst(entry.created_at, idOf(entry)), 'start');
  return {
    results: page.entries.map((entry) => ({
      ...entry,
      ...(entry.title !== undefined && { title: mark(entry.title) }),
      body: mark(entry.body),
      file_names: entry.file_names?.map(mark),
    })),
    cursor: page.cursor.after ?? null,
    has_more: page.cursor.has_more,
  };
}
