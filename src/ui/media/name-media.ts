import { isUuid } from '@kavo/platform/text/uuid';
import { type TextService } from '@kavo/translations/text.service';

/**
 * What a picture or film is called by those who can't see it. Photos are stored under an id, which says nothing: their place
 * among the others has to do.
 */
export function nameMedia(
  texts: TextService,
  fileName: string,
  kind: 'image' | 'video',
  index?: number,
): string {
  if (!isUuid(fileName.replace(/\.\w+$/, ''))) {
    return fileName;
  }
  const word = texts.get(`EDITOR.${kind}`);
  return index === undefined ? word : `${word} ${index + 1}`;
}
