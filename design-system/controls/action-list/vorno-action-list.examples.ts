import { type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  'With sections': `
    <vorno-action-list style="max-width: 20rem">
      <vorno-action-list-item icon="<vorno-icon-download></vorno-icon-download>" label="Download" description="2 MB"></vorno-action-list-item>
      <vorno-action-list-item disabled icon="<vorno-icon-print></vorno-icon-print>" label="Print"></vorno-action-list-item>
      <vorno-separator></vorno-separator>
      <vorno-action-list-section label="For everybody">
        <vorno-action-list-item icon="<vorno-icon-delete></vorno-icon-delete>" intent="critical" label="Delete"></vorno-action-list-item>
      </vorno-action-list-section>
    </vorno-action-list>`,
};
