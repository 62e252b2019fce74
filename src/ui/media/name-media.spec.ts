/*
 * Checks that only files named by an id get a translated word instead of their name.
 */
import { TestBed } from '@angular/core/testing';
import { en } from '@kavo/translations/tables/en';
import { TextService } from '@kavo/translations/text.service';
import { nameMedia } from './name-media';

// The index counts from 0, so 1 reads "Image 2"; without one no number follows.
it.each([
  ['7ef97735-228d-4231-88ea-11d4b71d7b42.jpg', 'image', 1, 'Image 2'],
  ['7ef97735-228d-4231-88ea-11d4b71d7b42.mp4', 'video', undefined, 'Video'],
  ['gate-4.jpg', 'image', 1, 'gate-4.jpg'],
] as const)('calls %s, %s number %s, "%s"', (fileName, kind, index, name) => {
  const texts = TestBed.inject(TextService);
  texts.use({ en });
  expect(nameMedia(texts, fileName, kind, index)).toBe(name);
});
