import { each, type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  Variants: `
    <vorno-stack spacing="16">
      ${each(['default', 'simple', 'advanced'], (variant) => `<vorno-pagination label="Pages, ${variant}" page="3" pages="10" variant="${variant}"></vorno-pagination>`)}
    </vorno-stack>`,
};
