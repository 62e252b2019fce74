import { type Examples } from '../../kit-page/examples';
import { type TenantColors } from './tenant-colors';

const tenantColors: TenantColors = {
  primary: '#7a1f5c',
  primaryContrast: 'white',
  secondary: '#ffd166',
  secondaryContrast: 'black',
  text: '#7a1f5c',
};

const configure = (config: object) =>
  `onclick='document.querySelector("vorno-theme-provider").config = ${JSON.stringify(config)}'`;

export const examples: Examples = {
  'The colours of this page': `
    <div class="row">
      <vorno-button label="Of a tenant" variant="flat" intent="primary" ${configure({ tenantColors })}></vorno-button>
      <vorno-button label="Of the kit" variant="flat" ${configure({})}></vorno-button>
    </div>`,
};
