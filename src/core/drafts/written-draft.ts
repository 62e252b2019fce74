import { type FormattedBody, hasBodyContent, insertOp } from '@kavo/model/rich-text/formatted-body';
import { deepEqual } from '@kavo/platform/values/deep-equal';

/** The part of a draft that somebody writes, in the field of a conversation or in an editor; the rest is set. */
export interface WrittenDraft {
  text?: string;
  summary?: string;
  body?: string;
  formattedBody?: FormattedBody;
  attachments?: readonly unknown[];
  surveyChoices?: readonly string[];
}

/** Whether something has been written, and not only set. */
export const isBegun = (draft: WrittenDraft): boolean =>
  !!draft.text?.trim() ||
  !!draft.summary ||
  !!draft.attachments?.length ||
  !!draft.surveyChoices?.some((choice) => choice.trim()) ||
  hasBody(draft);

/**
 * Somebody types "is open" before the device has told of "Gate 4", their text of an earlier visit: the new words go behind the
 * old ones. Of what is set and not written, such as a date, the later choice counts.
 */
export function joinDrafts(earlier: WrittenDraft = {}, later: WrittenDraft = {}): WrittenDraft {
  // The draft may also be a whole message, the one that is being answered.
  if ('id' in later || deepEqual(earlier, later)) {
    return later;
  }
  const joined = { ...earlier, ...later };
  if (earlier.text?.trim() && later.text) {
    joined.text = earlier.text.replace(/\n$/, '') + later.text;
  }
  if (earlier.summary) {
    joined.summary = [earlier.summary, later.summary].filter(Boolean).join(' ');
  }
  if (hasBody(earlier)) {
    joined.body = [earlier.body, later.body].filter(Boolean).join('\n');
    joined.formattedBody = [earlier, later].filter(hasBody).flatMap(opsOf);
  }
  if (earlier.attachments && later.attachments) {
    joined.attachments = [...earlier.attachments, ...later.attachments];
  }
  return joined;
}

const hasBody = ({ body = '', formattedBody }: WrittenDraft) =>
  hasBodyContent({ text: body, ops: formattedBody });

const opsOf = ({ body, formattedBody }: WrittenDraft) => formattedBody ?? [insertOp(`${body}\n`)];

/** What its writer knows it by. */
export const nameOf = ({ text = '', summary, body = '' }: WrittenDraft): string =>
  text.trim() || summary || body;
