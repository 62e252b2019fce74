import { type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  'A link': '<vorno-link href="#vorno-link" label="The rules for visitors"></vorno-link>',
};
