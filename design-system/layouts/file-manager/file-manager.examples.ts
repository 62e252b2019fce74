import { type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  'An app': '<div class="frame"><file-manager></file-manager></div>',
};
