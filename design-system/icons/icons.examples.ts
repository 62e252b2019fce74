import { each, type Examples } from '../kit-page/examples';
import { artwork } from './artwork';

export const examples: Examples = {
  'At 16, 20, 24 and 28 pixels': `
    <div class="icons">
      ${each(
        Object.keys(artwork),
        (name) => `
          <figure>
            ${each([16, 20, 24, 28], (size) => `<vorno-icon-${name} size="${size}"></vorno-icon-${name}>`)}
            <figcaption>${name}</figcaption>
          </figure>`,
      )}
    </div>`,
};
