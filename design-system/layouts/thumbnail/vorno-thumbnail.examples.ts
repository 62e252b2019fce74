import { each, picture, type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  Formats: `
    <vorno-stack align="center" orientation="horizontal" spacing="12" wrap>
      ${each(['s', 'm', 'l'], (size) => each(['landscape', 'portrait', 'square'], (format) => `<vorno-thumbnail alt="" format="${format}" size="${size}" src="${picture(160, 90)}"></vorno-thumbnail>`))}
    </vorno-stack>`,
  'Of a video': `
    <div style="max-width: 16rem">
      <vorno-video-thumbnail duration="1:25" label="Play the safety film" src="${picture(320, 180)}"></vorno-video-thumbnail>
    </div>`,
};
