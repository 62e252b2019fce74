import { picture, type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  'With a picture, an icon and neither': `
    <vorno-stack orientation="horizontal" spacing="12">
      <vorno-app-icon src="${picture(40, 40)}"></vorno-app-icon>
      <vorno-app-icon src="missing.png" icon="<vorno-icon-settings></vorno-icon-settings>"></vorno-app-icon>
      <vorno-app-icon></vorno-app-icon>
    </vorno-stack>`,
};
