/** What the stream of an upload tells. `data` names the stored file as soon as its id is known. */
export type FileUploadProgress<Data = { id: string }> =
  | { status: 'NotAsked'; data?: Data }
  /** In percent. */
  | { status: 'Loading'; progress: number; data?: Data }
  | { status: 'Done'; data: Data }
  | { status: 'Error'; error?: { status: number; statusText: string }; data?: Data };

/** With the picture to show meanwhile. */
export type ImageUploadProgress = FileUploadProgress & { previewUrl: string };
