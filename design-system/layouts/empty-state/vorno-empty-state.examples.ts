import { picture, type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  'With a picture': `
    <vorno-box center-inline>
      <vorno-empty-state heading="Nothing to see here" illustration="${picture(160, 80)}">
        Files that you share with your group appear here.
      </vorno-empty-state>
    </vorno-box>`,
};
