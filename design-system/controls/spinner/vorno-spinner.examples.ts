import { each, type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  Sizes: `
    <vorno-stack align="center" orientation="horizontal" spacing="16">
      ${each(['m', 's', 'xs'], (size) => `<vorno-spinner label="Loading" size="${size}"></vorno-spinner>`)}
    </vorno-stack>`,
};
