import { type Examples } from '../../kit-page/examples';

const field = (attributes: string, frame = '') => `
  <vorno-form-control label="First day" ${frame}>
    <vorno-date-input ${attributes}></vorno-date-input>
  </vorno-form-control>`;

export const examples: Examples = {
  States: `
    <vorno-form-group>
      ${field('')}
      ${field('value="2024-03-05"')}
      ${field('value="2024-03-05" format="dd.MM.yyyy" placeholder="tt.mm.jjjj" locale="de"')}
      ${field('value="2024-03-05"', 'disabled')}
    </vorno-form-group>`,
  Open: {
    content: field('value="2024-03-05"'),
    open: (container) => container.querySelector('vorno-popover')!.open(),
  },
  Inline: field('value="2024-03-05"', 'inline'),
};
