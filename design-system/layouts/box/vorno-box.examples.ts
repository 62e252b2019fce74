import { type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  Padding: '<vorno-box bordered padding="16"><vorno-text>Gate 4</vorno-text></vorno-box>',
  'In the middle': `
    <div style="height: 8rem">
      <vorno-box bordered center-block center-inline cover><vorno-text>Gate 4</vorno-text></vorno-box>
    </div>`,
};
