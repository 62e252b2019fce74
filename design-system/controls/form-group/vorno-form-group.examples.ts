import { each, type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  Orientations: each(
    ['vertical', 'horizontal'],
    (orientation) => `
      <vorno-form-group orientation="${orientation}" style="margin-bottom: 2rem">
        <vorno-form-control label="Street"><vorno-text-input></vorno-text-input></vorno-form-control>
        <vorno-form-control label="Town"><vorno-text-input></vorno-text-input></vorno-form-control>
      </vorno-form-group>`,
  ),
};
