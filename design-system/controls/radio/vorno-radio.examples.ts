import { type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  'Of a group': `
    <vorno-radio-group aria-label="Shift" value="late">
      <vorno-radio input-name="shift" label="Early shift" description="From six to two" value="early"></vorno-radio>
      <vorno-radio input-name="shift" label="Late shift" value="late"></vorno-radio>
      <vorno-radio disabled input-name="shift" label="Night shift" value="night"></vorno-radio>
    </vorno-radio-group>`,
  Invalid: '<vorno-radio invalid label="Neither"></vorno-radio>',
};
