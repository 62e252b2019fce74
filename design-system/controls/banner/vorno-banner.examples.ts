import { each, type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  Intents: `
    <vorno-stack spacing="8">
      ${each(
        ['default', 'critical', 'success', 'warning', 'info'],
        (intent) => `
          <vorno-banner intent="${intent}" show-icon dismissable action-label="Show"
            content="Gate 4 is closed until Friday; lorries use gate 5."></vorno-banner>`,
      )}
    </vorno-stack>`,
  Small:
    '<vorno-banner size="s" intent="info" show-icon dismissable content="You are offline"></vorno-banner>',
};
