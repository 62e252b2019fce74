import { type Examples } from '../../kit-page/examples';

const buttons = `
  <vorno-button variant="flat" label="Month"></vorno-button>
  <vorno-button variant="flat" label="Week"></vorno-button>
  <vorno-button variant="flat" label="Day"></vorno-button>`;

export const examples: Examples = {
  'Side by side': `<vorno-button-group wrap>${buttons}</vorno-button-group>`,
  Joined: `<vorno-button-group segmented>${buttons}</vorno-button-group>`,
  'As wide as the page': `<vorno-button-group stretch wrap>${buttons}</vorno-button-group>`,
  'One below the other': `<vorno-button-group orientation="vertical" stretch>${buttons}</vorno-button-group>`,
};
