import { type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  States: `
    <vorno-stack spacing="12">
      <vorno-switch label="Off"></vorno-switch>
      <vorno-switch checked label="On"></vorno-switch>
      <vorno-switch disabled label="Disabled"></vorno-switch>
      <vorno-switch checked disabled label="On and disabled"></vorno-switch>
    </vorno-stack>`,
  Small: `
    <vorno-stack spacing="12">
      <vorno-switch label="Off" size="s"></vorno-switch>
      <vorno-switch checked label="On" size="s"></vorno-switch>
    </vorno-stack>`,
};
