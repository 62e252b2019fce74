import { type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  Sizes: `
    <vorno-stack spacing="8">
      <vorno-inline-error message="The file is too large"></vorno-inline-error>
      <vorno-inline-error message="The file is too large" size="s"></vorno-inline-error>
    </vorno-stack>`,
};
