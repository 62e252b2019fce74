import { type SrcSet } from './src-set';

/** A stored file as it belongs to a piece of content. */
export interface AttachmentFile {
  id: string;
  name: string;
  mimeType: string;
  /** Whether the file is a video that the server converted for streaming. */
  streamableVideo: boolean;
  deleted?: boolean;
  orderNumber: number;
  /** In pixels; not a number when nobody measured it. */
  width: number;
  height: number;
  /** Shows a picture or film that another page may have sent. */
  previewUrl?: string;
}

export type AttachmentTag = 'Image' | 'Video' | 'PDF' | 'Document';

export interface Attachment {
  tag: AttachmentTag;
  file: AttachmentFile;
  srcSet: SrcSet;
}

interface SplitAttachments {
  documents: Attachment[];
  pdfs: Attachment[];
  media: Attachment[];
}

export const isDocumentAttachment = ({ tag }: Attachment) => tag === 'Document';
export const isPdfAttachment = ({ tag }: Attachment) => tag === 'PDF';
export const isMediaAttachment = ({ tag }: Attachment) => tag === 'Image' || tag === 'Video';

export const filterDocuments = (attachments: readonly Attachment[]) =>
  attachments.filter(isDocumentAttachment);
export const filterPdfs = (attachments: readonly Attachment[]) => attachments.filter(isPdfAttachment);
export const filterMedia = (attachments: readonly Attachment[]) => attachments.filter(isMediaAttachment);

export function splitAttachments(attachments: readonly Attachment[]): SplitAttachments {
  return {
    documents: filterDocuments(attachments),
    pdfs: filterPdfs(attachments),
    media: filterMedia(attachments),
  };
}
