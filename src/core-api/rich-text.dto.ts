/** A piece of text with its formats, or a picture or video on a line of its own. */
interface RichTextOpDTO {
  /** A picture is the id of an attachment, a video the address of its player. */
  insert: string | { image?: { id: string }; video?: string };
  attributes?: Record<string, unknown>;
}

export type FormattedBodyDTO = RichTextOpDTO[];
