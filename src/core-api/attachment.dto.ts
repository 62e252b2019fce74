/** A stored file as it belongs to a piece of content. */
export interface AttachmentDTO {
  file_id: string;
  file_name: string;
  mime_type: string;
  /** Whether the file is a video that the server converted for streaming. */
  streamable_video: boolean;
  deleted?: boolean;
  order_number?: number | null;
  /** In pixels; only the server tells them. */
  width?: number;
  height?: number;
}
