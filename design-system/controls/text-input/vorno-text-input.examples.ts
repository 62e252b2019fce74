import { type Examples } from '../../kit-page/examples';

const field = (label: string, attributes: string, frame = '') => `
  <vorno-form-control label="${label}" ${frame}>
    <vorno-text-input ${attributes}></vorno-text-input>
  </vorno-form-control>`;

export const examples: Examples = {
  Kinds: `
    <vorno-form-group>
      ${field('First name', 'clearable value="Ada"')}
      ${field('Weight', 'type="number" min="0" suffix-label="kg" value="12"')}
      ${field('Password', 'type="password" auto-complete="off" value="secret"')}
      ${field('What is missing', 'rows="3" max-length="200" show-character-counter value="Two pallets"')}
    </vorno-form-group>`,
};
