import { each, type Examples } from '../../kit-page/examples';

const content = (title: string) => `
  <vorno-stack slot="content" spacing="4">
    <vorno-heading as="h4" level="4" text="${title}"></vorno-heading>
    <vorno-text color="subdued" size="sm">Front desk, from Monday on</vorno-text>
  </vorno-stack>`;

const picture = '<div class="picture" slot="image"></div>';

export const examples: Examples = {
  Looks: `
    <div class="cards">
      <vorno-card height="100%">${content('Plain')}</vorno-card>
      <vorno-card height="100%" elevated>${content('Elevated')}</vorno-card>
      <vorno-card height="100%" highlighted>${content('Highlighted')}</vorno-card>
      <vorno-card height="100%" interactive>${content('Interactive')}</vorno-card>
      <vorno-card height="100%" href="#vorno-card">${content('A link')}</vorno-card>
    </div>`,
  'With a picture': `
    <div class="cards">
      <vorno-card image-aspect-ratio="16/9">${picture}${content('Plain')}</vorno-card>
      <vorno-card image-aspect-ratio="16/9" elevated>${picture}${content('Elevated')}</vorno-card>
      <vorno-card image-aspect-ratio="16/9" elevated highlighted>${picture}${content('Elevated and highlighted')}</vorno-card>
    </div>`,
  'Higher than the content': `
    <div class="cards">
      ${each(['start', 'center', 'end'], (value) => `<vorno-card height="10rem" justify-content="${value}">${content(value)}</vorno-card>`)}
    </div>`,
};
