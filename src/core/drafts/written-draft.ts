import { type FormattedBody, hasBodyContent } from '@kavo/model/rich-text/formatted-body';

/** The part of a draft that somebody writes, in the field of a conversation or in an editor; the rest is set. */
export interface WrittenDraft {
  text?: string;
  summary?: string;
  body?: string;
  formattedBody?: FormattedBody;
  attachments?: readonly unknown[];
}

/** Whether something has been written, and not only set. */
export const isBegun = ({
  text = '',
  summary,
  body = '',
  formattedBody,
  attachments = [],
}: WrittenDraft): boolean =>
  text.trim() !== '' ||
  !!summary ||
  attachments.length > 0 ||
  hasBodyContent({ text: body, ops: formattedBody });

/** What its writer knows it by. */
export const nameOf = ({ text = '', summary, body = '' }: WrittenDraft): string =>
  text.trim() || summary || body;
