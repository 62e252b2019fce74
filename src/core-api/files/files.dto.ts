export interface UploadUrlCreationDTO {
  file_name: string;
}

/** Where the bytes of a new file go. */
export interface UploadUrlDTO {
  file_id: string;
  signed_url: string;
}

export interface UpdateVideoConversionDTO {
  status: 'FILE_UPLOADED';
}

export interface VideoConversionDTO {
  file_id: string;
  response_status:
    | 'CONVERSION_RUNNING'
    | 'CONVERSION_FINISHED'
    | 'CONVERSION_FAILED_BAD_FILE'
    | 'CONVERSION_FAILED_INTERNAL_ERROR';
}
