/*
 * Shows a bulleted and a numbered list in one vorno-list, the second with a further ol nested in
 * an item.
 */
import { type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  'With bullets and numbers': `
    <vorno-list>
      <ul><li>Helmets hang next to the time clock.</li><li>Gloves lie in the cupboard.</li></ul>
      <ol>
        <li>Sign in at the gate.</li>
        <li>Put on what you need:<ol><li>a helmet,</li><li>gloves.</li></ol></li>
        <li>Go to hall 3.</li>
      </ol>
    </vorno-list>`,
};
