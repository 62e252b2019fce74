import { each, picture, type Examples } from '../../kit-page/examples';

const pictures = [picture(640, 360), picture(360, 640), picture(500, 500), picture(1600, 400)];

export const examples: Examples = {
  'Some pictures': {
    content: (container) => {
      container.innerHTML = `
        <vorno-button label="Show the pictures" variant="flat"></vorno-button>
        <vorno-lightbox label="Pictures">
          ${each(pictures, (file) => `<vorno-file-viewer description="Hills" type="image/svg+xml" file="${file}"></vorno-file-viewer>`)}
        </vorno-lightbox>`;
      container.querySelector('vorno-button')?.addEventListener('click', () => {
        void container.querySelector('vorno-lightbox')?.open();
      });
    },
    open: (container) => container.querySelector('vorno-lightbox')!.open(),
  },
};
