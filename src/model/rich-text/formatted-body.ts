/** The formats that a text may carry in the editors of posts, tasks and events. */
export const EDITOR_FORMATS = [
  'bold',
  'italic',
  'underline',
  'header',
  'link',
  'list',
  'strike',
  'indent',
  'color',
  'script',
] as const;

/** The formats of an editor whose text may also hold pictures and videos. */
export const EDITOR_FORMATS_WITH_MEDIA = [...EDITOR_FORMATS, 'image', 'video'] as const;

/** A link is an address or, for a mention, the id of the user. */
export type TextFormats = Partial<Record<(typeof EDITOR_FORMATS)[number], unknown>>;

export interface BodyImage {
  /** The id of an attachment; while its upload runs, the number of the upload. */
  id: string;
  url?: string;
  uploading?: 'yes' | 'no';
}

/**
 * A picture or a video on a line of its own. The address of a video is that of its player. An alias, since the
 * editor's own types take no interface here.
 */
export type BodyEmbed = {
  image?: BodyImage;
  video?: string;
};

export interface RichTextOp {
  insert: string | BodyEmbed;
  attributes?: TextFormats;
}

/** A document as the editors know it: pieces of text and media in their order. */
export type FormattedBody = RichTextOp[];

/** A text, also with its formats. They come and go together. */
export interface FormattedText {
  text: string;
  ops?: FormattedBody;
}

export function insertOp(insert: RichTextOp['insert'], attributes?: TextFormats): RichTextOp {
  return { insert, attributes };
}

/** Whether somebody has written anything: pictures alone do not count. */
export function hasBodyContent({ text, ops }: FormattedText): boolean {
  return text !== '' || !!ops?.some((op) => embedOf(op)?.video);
}

/** Pictures belong to the files of one post, task or event, and stay with them. */
export function withoutPictures(ops: FormattedBody | undefined): FormattedBody | undefined {
  return ops?.filter((op) => !embedOf(op)?.image);
}

/** Prepares a document for the server, which keeps pictures by the ids of the attachments. */
export function sanitizeOps(
  ops: FormattedBody | undefined,
  attachments: readonly { id: string }[],
): FormattedBody | undefined {
  return ops?.flatMap((op) => {
    const { image, video } = embedOf(op) ?? {};
    if (image) {
      const { id } = image;
      return { insert: attachments.some((attachment) => attachment.id === id) ? { image: { id } } : '' };
    }
    if (video) {
      return typeof video === 'string' ? { insert: { video: video.replace(/\?.*$/s, '') } } : [];
    }
    return op;
  });
}

/** The picture or video that an operation inserts. */
export function embedOf({ insert }: RichTextOp): BodyEmbed | undefined {
  return typeof insert === 'string' ? undefined : insert;
}
