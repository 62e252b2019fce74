import { each, type Examples } from '../../kit-page/examples';

const icon = (name: string) => `icon="<vorno-icon-${name}></vorno-icon-${name}>"`;
const people = [
  ['Ada Byron', 'Analysis', 'ada.byron@example.com', 'Today'],
  ['Ben Okafor', 'Front desk', 'ben.okafor@example.com', 'Today'],
  ['Chioma Adeyemi-Lindqvist', 'Warehouse and loading bay', 'chioma@example.com', 'Yesterday'],
  ['Dmitri Sato', 'Sales', 'dmitri.sato@example.com', '3 December'],
  ['Elif Moreau', 'Front desk', 'elif.moreau@example.com', 'Never'],
  ['Farid van den Berg', 'Safety', 'farid@example.com', '28 November'],
  ['Grace Nakamura', 'Analysis', 'grace.nakamura@example.com', 'Today'],
  ['Hugo Lindgren', 'Canteen', 'hugo.lindgren@example.com', '1 December'],
] as const;

export const examples: Examples = {
  'A list of people': `
    <div class="frame">
      <vorno-console-layout app-name="People" heading="Everybody on site" show-back-button show-help-button style="height: 100%" subheading="8 people, 3 of them here today">
        <div slot="navigation">
          <vorno-tree-navigation-item active ${icon('groups')} label="People"></vorno-tree-navigation-item>
          <vorno-tree-navigation-item label="Invitations that nobody has answered yet"></vorno-tree-navigation-item>
          <vorno-tree-navigation-item ${icon('folder')} label="Documents"></vorno-tree-navigation-item>
          <vorno-tree-navigation-item ${icon('settings')} label="Settings"></vorno-tree-navigation-item>
        </div>
        <vorno-stack align="center" orientation="horizontal" slot="user" spacing="12">
          <vorno-avatar initials="AB" label="Ada Byron"></vorno-avatar>
          <vorno-text truncate>Ada Byron</vorno-text>
        </vorno-stack>
        <vorno-table label="People" slot="content">
          <div slot="columns">
            <vorno-table-column min-width="12rem" sort="ascending" sortable sticky>Name</vorno-table-column>
            <vorno-table-column min-width="12rem">Team</vorno-table-column>
            <vorno-table-column min-width="16rem">E-mail</vorno-table-column>
            <vorno-table-column min-width="9rem">Last seen</vorno-table-column>
          </div>
          <div slot="rows">
            ${each(people, (person) => `<vorno-table-row>${each(person, (text) => `<vorno-table-cell>${text}</vorno-table-cell>`)}</vorno-table-row>`)}
          </div>
        </vorno-table>
      </vorno-console-layout>
    </div>`,
};
