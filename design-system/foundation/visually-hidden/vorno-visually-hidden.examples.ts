import { type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  'Only a screen reader tells what the number means': `
    <vorno-text>12<vorno-visually-hidden> unread messages</vorno-visually-hidden></vorno-text>`,
};
