import { each, type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  Sides: {
    content: `
    <vorno-stack orientation="horizontal" spacing="32" wrap>
      ${each(['top', 'right', 'bottom', 'left'], (side) => `<vorno-tooltip content="Opens at <b>six</b>" position="${side}"><vorno-text>${side}</vorno-text></vorno-tooltip>`)}
    </vorno-stack>`,
    open: (container) =>
      container.querySelector('[position="bottom"]')!.dispatchEvent(new PointerEvent('pointerenter')),
  },
};
