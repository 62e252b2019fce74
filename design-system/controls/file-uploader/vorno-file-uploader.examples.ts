import { type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  'A box to drop files on': `
    <vorno-stack align="stretch" spacing="24">
      <vorno-file-uploader label="Photos" description="Up to 10 MB each" accept="image/*" multiple></vorno-file-uploader>
      <vorno-file-uploader label="Photos" disabled></vorno-file-uploader>
    </vorno-stack>`,
  'A button': `
    <vorno-file-uploader label="Certificate" description="As a PDF" accept=".pdf" show-dropzone="false"></vorno-file-uploader>`,
};
