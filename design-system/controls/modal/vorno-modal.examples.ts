import { type Examples } from '../../kit-page/examples';

const rules = 'Visitors wear a helmet and stay between the yellow lines. '.repeat(60);

export const examples: Examples = {
  'With more than fits': {
    content: (container) => {
      container.innerHTML = `
      <vorno-button label="Read the rules" variant="flat"></vorno-button>
      <vorno-modal label="Rules for visitors" primary-action-label="Accept" secondary-action-label="Later">
        <vorno-text>${rules}</vorno-text>
      </vorno-modal>`;
      container.querySelector('vorno-button')?.addEventListener('click', () => {
        void container.querySelector('vorno-modal')?.open();
      });
    },
    open: (container) => container.querySelector('vorno-modal')!.open(),
  },
};
