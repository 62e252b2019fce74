import { isNamedById } from '@kavo/platform/text/uuid';
import { type TextService } from '@kavo/translations/text.service';

/** What a picture or film is called by those who can't see it. Where it has no name, its place among the others has to do. */
export function nameMedia(
  texts: TextService,
  fileName: string,
  kind: 'image' | 'video',
  index?: number,
): string {
  if (!isNamedById(fileName)) {
    return fileName;
  }
  const word = texts.get(`EDITOR.${kind}`);
  return index === undefined ? word : `${word} ${index + 1}`;
}
