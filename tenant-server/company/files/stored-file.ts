export type StoredFile = {
  id: string;
  name: string;
  /** As the sender named it. */
  type: string;
  /** Itself, or where it lies. */
  content: Buffer | URL;
  /** Of a picture or video, in pixels. */
  width?: number;
  height?: number;
};
