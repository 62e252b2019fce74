import { type MentionDTO } from '../mention.dto';

interface SearchHitDTO {
  author_id: string;
  created_at: string;
  /** What was found stands in bold tags. */
  body: string;
  /** A picture among the attachments. */
  image_id?: string | null;
  file_names?: string[];
}

export interface MessageSearchHitDTO extends SearchHitDTO {
  message_id: string;
  chat_id: string;
  chat_title?: string | null;
  private_chat: boolean;
  mentions: MentionDTO[];
  sequence_number: number;
}

export interface PostSearchHitDTO extends SearchHitDTO {
  post_id: string;
  group_id: string;
  title: string;
  published: boolean;
}

/** What can be searched, and what is found there. */
interface SearchHits {
  CHAT_MESSAGE: MessageSearchHitDTO;
  POST: PostSearchHitDTO;
}

export interface SearchRequestDTO {
  search_options: { [Kind in keyof SearchHits]?: { cursor: string | null; count: number } };
  search_strings: string[];
}

export interface SearchPageDTO<Hit> {
  results: Hit[];
  cursor: string | null;
  has_more: boolean;
}

/** One page for each kind that was asked for. */
export type SearchResultsDTO = { [Kind in keyof SearchHits]?: SearchPageDTO<SearchHits[Kind]> };
