/*
 * Shows the built icons side by side at four sizes; the names come from the files in
 * `dist/outlines`, so `add.ts` there becomes `vorno-icon-add` here.
 */
import { each, type Examples } from '../kit-page/examples';

const names = Object.keys(import.meta.glob('./dist/outlines/*.ts')).map(
  (file) => /([\w-]+)\.ts$/.exec(file)![1]!,
);

export const examples: Examples = {
  'At 16, 20, 24 and 28 pixels': `
    <div class="icons">
      ${each(
        names,
        (name) => `
          <figure>
            ${each([16, 20, 24, 28], (size) => `<vorno-icon-${name} size="${size}"></vorno-icon-${name}>`)}
            <figcaption>${name}</figcaption>
          </figure>`,
      )}
    </div>`,
};
