import { pdf, picture, type Examples } from '../../kit-page/examples';

const text = (type: string, content: string) => `data:${type},${encodeURIComponent(content)}`;

export const examples: Examples = {
  'An image': `<vorno-file-viewer-image description="Hills" file="${picture(320, 180)}"></vorno-file-viewer-image>`,
  'A PDF': `
    <div style="height: 20rem">
      <vorno-file-viewer-pdf file="${pdf(12)}" zoom="0.5"></vorno-file-viewer-pdf>
    </div>`,
  'A file that it can’t show': '<vorno-file-viewer type="application/zip"></vorno-file-viewer>',
  'A text': `<vorno-file-viewer-text file="${text('text/plain', 'Gate 4 opens at six.\nGate 5 stays closed.')}"></vorno-file-viewer-text>`,
  'A table': `<vorno-file-viewer-csv file="${text('text/csv', 'Gate,Opens\n4,6:00\n5,closed')}"></vorno-file-viewer-csv>`,
  'A sound and a film': `
    <vorno-stack spacing="16" align="stretch">
      <vorno-file-viewer-audio file="/sample.wav" type="audio/wav"></vorno-file-viewer-audio>
      <vorno-file-viewer-video file="/sample.webm" type="video/webm"></vorno-file-viewer-video>
    </vorno-stack>`,
};
