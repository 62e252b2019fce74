import { type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  'A question': {
    content: (container) => {
      container.innerHTML = `
      <vorno-button label="Delete the group" variant="flat"></vorno-button>
      <vorno-dialog intent="critical" label="Delete the group?" primary-action-label="Delete" secondary-action-label="Cancel">
        Its posts are deleted for everybody.
      </vorno-dialog>`;
      container.querySelector('vorno-button')?.addEventListener('click', () => {
        void container.querySelector('vorno-dialog')?.open();
      });
    },
    open: (container) => container.querySelector('vorno-dialog')!.open(),
  },
};
