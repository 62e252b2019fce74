import { each, type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  'Three columns': `
    <vorno-columns spacing="16">
      ${each([1, 2, 3, 4], (gate) => `<vorno-box bordered padding="12"><vorno-text>Gate ${gate}</vorno-text></vorno-box>`)}
    </vorno-columns>`,
};
