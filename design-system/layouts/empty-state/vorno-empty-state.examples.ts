import { type Examples } from '../../kit-page/examples';

const picture = `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg" width="160" height="80"><rect width="160" height="80" rx="12" fill="#60b29c"/></svg>')}`;

export const examples: Examples = {
  'With a picture': `
    <vorno-box center-inline>
      <vorno-empty-state heading="Nothing to see here" illustration="${picture}">
        Files that you share with your group appear here.
      </vorno-empty-state>
    </vorno-box>`,
};
