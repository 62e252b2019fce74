import { type MentionText } from '@kavo/model/mentions/mention';
import { type FormattedBody } from '@kavo/model/rich-text/formatted-body';

/** What an editor holds: the text as it reads, with its last line break, and the document to store it from. */
export interface WrittenText extends MentionText {
  ops: FormattedBody;
}
