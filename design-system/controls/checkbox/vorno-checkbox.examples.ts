import { type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  States: `
    <vorno-stack spacing="12">
      <vorno-checkbox label="Unchecked"></vorno-checkbox>
      <vorno-checkbox checked="true" description="With what it means" label="Checked"></vorno-checkbox>
      <vorno-checkbox checked="indeterminate" label="Some of them"></vorno-checkbox>
      <vorno-checkbox invalid label="Invalid"></vorno-checkbox>
      <vorno-checkbox disabled label="Disabled"></vorno-checkbox>
      <vorno-checkbox checked="true" disabled label="Checked and disabled"></vorno-checkbox>
    </vorno-stack>`,
};
