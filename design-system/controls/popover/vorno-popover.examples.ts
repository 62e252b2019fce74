import { type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  'Beside a button': {
    content: (container) => {
      container.innerHTML = `
      <vorno-button id="open-popover" label="More" variant="flat"></vorno-button>
      <vorno-popover label="More" popover-id="more-popover" trigger="open-popover">
        <vorno-action-list>
          <vorno-action-list-item icon="<vorno-icon-edit></vorno-icon-edit>" label="Edit the post"></vorno-action-list-item>
          <vorno-action-list-item icon="<vorno-icon-delete></vorno-icon-delete>" intent="critical" label="Delete the post"></vorno-action-list-item>
        </vorno-action-list>
      </vorno-popover>`;
      const popover = container.querySelector('vorno-popover')!;
      for (const item of popover.querySelectorAll('vorno-action-list-item')) {
        item.addEventListener('click', () => void popover.close());
      }
    },
    open: (container) => container.querySelector('vorno-popover')!.open(),
  },
};
