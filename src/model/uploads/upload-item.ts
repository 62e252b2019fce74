/** A chosen file, made ready for its upload. */
export interface ResolvedFileData {
  type: 'image' | 'video' | 'file';
  /** Shows a picture or film at once; other files have none. */
  previewUrl?: string;
  uploadFile: File;
}

/** Pictures may also stand inside a written text. */
export type UploadDestination = 'normal' | 'body';

/** How far a file has come. One that was aborted leaves its list. */
export type UploadState =
  | { status: 'NotAsked' | 'Error' | 'Aborted' }
  | { status: 'Loading'; progress: number }
  | { status: 'Done'; data: { fileId: string }; mediaWidth?: number; mediaHeight?: number };

export type UploadStatus = UploadState['status'];

/** A file that somebody is adding to what they write. */
export type UploadItem = ResolvedFileData &
  UploadState & {
    /** Unique in its list, and rising. */
    uploadId: number;
    uploadDestination: UploadDestination;
  };
