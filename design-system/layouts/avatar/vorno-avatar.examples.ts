import { each, picture, type Examples } from '../../kit-page/examples';

const badge = "badge='<vorno-badge label=&quot;3&quot;></vorno-badge>'";

export const examples: Examples = {
  Sizes: `
    <vorno-stack align="center" orientation="horizontal" spacing="12" wrap>
      ${each(['xs', 's', 'm', 'l', 'xl'], (size) => `<vorno-avatar initials="AB" label="Ada Byron" size="${size}"></vorno-avatar>`)}
      ${each(['xs', 's', 'm', 'l', 'xl'], (size) => `<vorno-avatar label="Somebody" size="${size}" variant="square"></vorno-avatar>`)}
    </vorno-stack>`,
  Colours: `
    <vorno-stack orientation="horizontal" spacing="12" wrap>
      ${each(['banana', 'blueberry', 'chilli', 'grape', 'kiwi', 'pumpkin', 'radish'], (color) => `<vorno-avatar color="${color}" initials="AB" label="Ada Byron"></vorno-avatar>`)}
    </vorno-stack>`,
  'With a badge, with a name, two': `
    <vorno-stack align="center" orientation="horizontal" spacing="24" wrap>
      <vorno-avatar ${badge} label="Ada Byron" src="${picture(40, 40)}"></vorno-avatar>
      <vorno-avatar initials="AB" interactive label="Ada Byron" show-label size="xl"></vorno-avatar>
      <vorno-avatar-group ${badge}>
        <vorno-avatar initials="AB" label="Ada Byron"></vorno-avatar>
        <vorno-avatar color="grape" initials="BO" label="Ben Okafor"></vorno-avatar>
      </vorno-avatar-group>
    </vorno-stack>`,
};
