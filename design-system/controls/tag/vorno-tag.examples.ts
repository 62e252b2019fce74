import { each, type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  Intents: `
    <vorno-stack orientation="horizontal" spacing="12" wrap>
      ${each(['default', 'info', 'critical', 'warning', 'success'], (intent) => `<vorno-tag intent="${intent}" label="${intent}" removable removal-button-label="Remove ${intent}"></vorno-tag>`)}
      <vorno-tag label="stays"></vorno-tag>
    </vorno-stack>`,
};
