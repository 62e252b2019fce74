import { type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  'Beside a button': `
    <vorno-button id="open-popover" label="What is new?" variant="flat"></vorno-button>
    <vorno-popover label="What is new" popover-id="news-popover" trigger="open-popover">
      <vorno-text style="padding: 1rem">Gate 4 is open again.</vorno-text>
    </vorno-popover>`,
};
