import { each, type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  Intents: `
    <vorno-stack spacing="12" align="stretch">
      ${each(['default', 'critical', 'success'], (intent) => `<vorno-toast intent="${intent}" icon="<vorno-icon-info></vorno-icon-info>" content="Your post was saved as a draft"></vorno-toast>`)}
      <vorno-toast content="Your post was deleted" dismiss-label="Undo"></vorno-toast>
    </vorno-stack>`,
  'From a provider': (container) => {
    container.innerHTML = `
      <vorno-stack spacing="12" align="stretch">
        <vorno-button label="Save" variant="flat"></vorno-button>
        <vorno-toast-provider global-duration="5000"></vorno-toast-provider>
      </vorno-stack>`;
    container.querySelector('vorno-button')?.addEventListener('click', () => {
      void container.querySelector('vorno-toast-provider')?.toast({ content: 'Saved', intent: 'success' });
    });
  },
};
