import { type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  'One of several reports': `
    <vorno-app-bar show-back-button show-stepper-controls>
      <vorno-heading as="h4" level="4" slot="heading" text="Broken lamp at gate 4"></vorno-heading>
      <vorno-text color="subdued" size="sm" slot="center-controls">3 of 12</vorno-text>
      <vorno-button hide-label icon="<vorno-icon-more-horizontal></vorno-icon-more-horizontal>" label="Options" slot="right-controls"></vorno-button>
    </vorno-app-bar>`,
  'A new report': `
    <vorno-app-bar show-close-button>
      <vorno-button intent="primary" label="Send" slot="cta" variant="flat"></vorno-button>
      <vorno-heading as="h4" level="4" slot="heading" text="New report"></vorno-heading>
    </vorno-app-bar>`,
};
