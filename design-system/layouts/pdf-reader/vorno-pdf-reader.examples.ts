/*
 * Shows a reader for a 12-page PDF that a button opens, and gives a way to open it by code that
 * waits until the viewer is there.
 */
import { pdf, type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  'A short document': {
    content: (container) => {
      container.innerHTML = `
        <vorno-button label="Read the handbook" variant="flat"></vorno-button>
        <vorno-pdf-reader file="${pdf(12)}" label="Handbook"></vorno-pdf-reader>`;
      container.querySelector('vorno-button')?.addEventListener('click', () => {
        void container.querySelector('vorno-pdf-reader')?.open();
      });
    },
    open: async (container) => {
      // Listens before open() is called, or an early activate would be missed.
      const isDrawn = new Promise((resolve) => {
        container.addEventListener('activate', resolve, { once: true });
      });
      await container.querySelector('vorno-pdf-reader')!.open();
      await isDrawn;
    },
  },
};
