import { type Examples } from '../../kit-page/examples';

const control = (label: string, value = '', attributes = '') => `
  <vorno-form-control label="${label}" ${attributes}>
    <vorno-text-input clearable value="${value}"></vorno-text-input>
  </vorno-form-control>`;

export const examples: Examples = {
  States: `
    <vorno-form-group>
      ${control('Empty')}
      ${control('Filled', 'Gate 4')}
      ${control('Described', '', 'description="As it stands on your badge"')}
      ${control('Wrong', 'Gate 44', 'error-message="There is no such gate" invalid')}
      ${control('Disabled', 'Gate 4', 'disabled')}
    </vorno-form-group>`,
  Inline: `
    <vorno-form-group orientation="horizontal">
      ${control('Search for a gate', '', 'inline')}
      ${control('Search for a gate', 'Gate 4', 'inline')}
    </vorno-form-group>`,
};
