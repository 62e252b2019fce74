import { type Examples } from '../../kit-page/examples';

export const examples: Examples = {
  'Side by side, and one below the other': `
    <vorno-description-list>
      <vorno-description-list-item term="Gate">4</vorno-description-list-item>
      <vorno-description-list-item term="Opening hours">From six to ten, on Saturdays until two</vorno-description-list-item>
      <vorno-description-list-item orientation="vertical" term="Remarks">Lorries wait in front of hall 2.</vorno-description-list-item>
    </vorno-description-list>`,
};
