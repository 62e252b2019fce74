export interface TranslationCreationDTO {
  target_language: string;
}

/** While the server still translates, it may also answer with status 202 and no body at all. */
export interface TranslationDTO {
  translation_status: 'PENDING' | 'SUCCESS' | 'FAILURE';
}
