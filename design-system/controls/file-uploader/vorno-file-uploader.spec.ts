import { expect, it } from 'vitest';
import { userEvent } from 'vitest/browser';
import { render } from '../../testing/render';

const uploader = (attributes: string) =>
  render<HTMLVornoFileUploaderElement>(
    `<vorno-file-uploader input-id="avatar" label="Picture" ${attributes}></vorno-file-uploader>`,
  );

it('tells of the chosen files, after a reset of the same ones again', async () => {
  const element = await uploader('description="Of you"');
  const told: FileList[] = [];
  element.addEventListener('valueChange', ({ detail }) => told.push(detail));
  const field = element.querySelector('input')!;
  expect(field.getAttribute('aria-describedby')).toBe('avatar-description avatar-additional-label');

  const file = new File(['a'], 'a.png');
  await userEvent.upload(field, file);
  await element.reset();
  expect(field.files).toHaveLength(0);
  await userEvent.upload(field, file);
  expect(told.map((files) => [...files].map(({ name }) => name))).toEqual([['a.png'], ['a.png']]);
});

it.each([
  ['', true],
  ['disabled', false],
])('opens the chooser by its button when %s', async (attributes, isOpened) => {
  const element = await uploader(`show-dropzone="false" ${attributes}`);
  const field = element.querySelector('input')!;
  let isClicked = false;
  field.addEventListener('click', (event) => {
    event.preventDefault();
    isClicked = true;
  });
  element.querySelector('button')!.click();
  expect(isClicked).toBe(isOpened);
  await userEvent.tab();
  expect(document.activeElement === element.querySelector('button')).toBe(isOpened);
});
