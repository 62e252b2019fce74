import { each, type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  'Boxes and lines': `
    <vorno-stack align="stretch" spacing="16">
      <vorno-skeleton-box width="3rem" height="3rem" border-radius="pill"></vorno-skeleton-box>
      <vorno-skeleton-box height="8rem" animated="false"></vorno-skeleton-box>
      ${each(['sm', 'base', 'lg', 'xl', '2xl'], (size) => `<vorno-skeleton-text lines="2" size="${size}"></vorno-skeleton-text>`)}
    </vorno-stack>`,
};
