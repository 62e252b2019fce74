import { each, type Examples } from '../../kit-page/examples';

const intents = ['critical', 'banana', 'blueberry', 'chilli', 'grape', 'kiwi', 'pumpkin', 'radish'];
const icon = '<vorno-icon-check-strong></vorno-icon-check-strong>';

export const examples: Examples = {
  Colours: `
    <vorno-stack align="center" orientation="horizontal" spacing="8" wrap>
      ${each(intents, (intent) => `<vorno-badge intent="${intent}" label="3"></vorno-badge>`)}
    </vorno-stack>`,
  'Sizes and kinds': `
    <vorno-stack align="center" orientation="horizontal" spacing="8" wrap>
      ${each(['s', 'm'], (size) => `<vorno-badge size="${size}" label="120"></vorno-badge><vorno-badge size="${size}" icon="${icon}"></vorno-badge>`)}
      <vorno-badge variant="dot" label="New"></vorno-badge>
    </vorno-stack>`,
};
