import { type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  States: `
    <vorno-stack align="stretch" spacing="12">
      <vorno-search label="Search for people"></vorno-search>
      <vorno-search label="Search for people" value="Ada"></vorno-search>
      <vorno-search disabled label="Search for people"></vorno-search>
    </vorno-stack>`,
};
