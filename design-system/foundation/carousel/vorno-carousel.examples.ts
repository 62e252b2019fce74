import { each, type Examples } from '../../kit-page/examples';

const slides = each(
  ['One', 'Two', 'Three', 'Four', 'Five', 'Six', 'Seven', 'Eight'],
  (text) => `
    <vorno-carousel-slide label="${text}" min-height="10rem">
      <vorno-card elevated height="100%" justify-content="center">
        <vorno-heading align="center" as="h4" level="4" slot="content" text="${text}"></vorno-heading>
      </vorno-card>
    </vorno-carousel-slide>`,
);

export const examples: Examples = {
  'Buttons show under the pointer': `<vorno-carousel label="Numbers">${slides}</vorno-carousel>`,
  'Around and around': `<vorno-carousel label="Numbers" loop-around>${slides}</vorno-carousel>`,
};
