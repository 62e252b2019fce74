import { each, type Examples } from '../../kit-page/examples';

const panel = (id: string, label: string, text: string) => `
  <vorno-tab label="${label}" tab-id="${id}"><vorno-text style="padding: 1rem 0">${text}</vorno-text></vorno-tab>`;

export const examples: Examples = {
  'Three panels': `
    <vorno-tabs initial-tab="shifts" label="Front desk">
      ${panel('team', 'Team', 'Ada, Ben and Chioma.')}
      ${panel('shifts', 'Shifts', 'Early, late and night.')}
      ${panel('keys', 'Keys', 'In the drawer on the left.')}
    </vorno-tabs>`,
  'More than fit': `
    <vorno-tabs label="Sites">
      ${each(['Hamburg', 'Rotterdam', 'Gothenburg', 'Antwerp', 'Bremerhaven'], (site) => panel(site, site, `The port of ${site}.`))}
    </vorno-tabs>`,
};
