import { each, type Examples } from '../../kit-page/examples';

const text =
  'Everybody who works at the new site gets a parking permit this week. Please bring your badge to the front desk, where our colleagues will help you with the form.';

export const examples: Examples = {
  Sizes: each(['sm', 'base', 'lg'], (size) => `<vorno-text size="${size}">Size ${size}</vorno-text>`),
  Weights: each(
    ['normal', 'medium', 'semibold', 'bold'],
    (weight) => `<vorno-text weight="${weight}">Weight ${weight}</vorno-text>`,
  ),
  Colours: each(
    ['default', 'subdued', 'critical', 'success', 'warning'],
    (color) => `<vorno-text color="${color}">Colour ${color}</vorno-text>`,
  ),
  'Truncated, and after two lines': `
    <vorno-text truncate style="max-width: 20rem">${text}</vorno-text>
    <vorno-text lines="2" truncate style="max-width: 20rem">${text}</vorno-text>`,
  'Balanced and centred': `<vorno-text align="center" balance style="max-width: 40rem">${text}</vorno-text>`,
};
