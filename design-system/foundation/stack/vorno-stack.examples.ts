import { each, type Examples } from '../../kit-page/examples';

const children = each(['One', 'Two', 'Three'], (text) => `<div class="sample">${text}</div>`);
const justify = ['start', 'center', 'end', 'space-between', 'space-around', 'space-evenly', 'stretch'];

export const examples: Examples = {
  Vertical: `<vorno-stack spacing="8">${children}</vorno-stack>`,
  Horizontal: each(
    justify,
    (value) => `
      <p>justify ${value}</p>
      <vorno-stack orientation="horizontal" spacing="8" justify="${value}">${children}</vorno-stack>`,
  ),
  Wrapping: `<vorno-stack orientation="horizontal" spacing="8" wrap>${children.repeat(8)}</vorno-stack>`,
};
