import { PHOTO_MIME_TYPES } from '@kavo/platform/media/mime-types';

/** Has a photo chosen; a choice that is given up never ends. */
export function pickImageFile(): Promise<Event> {
  const input = document.createElement('input');
  input.type = 'file';
  input.accept = PHOTO_MIME_TYPES.join();
  input.hidden = true;
  // Some browsers forget an input that is not in the page before anything was chosen.
  document.body.append(input);
  input.addEventListener('cancel', () => input.remove());
  return new Promise((resolve) => {
    input.addEventListener('change', (event) => {
      resolve(event);
      input.remove();
    });
    input.click();
  });
}
