import { each, type Examples } from '../../kit-page/examples';

const icon = (name: string) => `icon="<vorno-icon-${name}></vorno-icon-${name}>"`;
const people = [
  ['Ada Byron', 'Analysis'],
  ['Ben Okafor', 'Front desk'],
  ['Chioma Adeyemi-Lindqvist', 'Warehouse and loading bay'],
];

export const examples: Examples = {
  'A list of people': `
    <div class="frame">
      <vorno-console-layout app-name="People" heading="Everybody on site" show-back-button show-help-button style="height: 100%" subheading="3 people, 2 of them on the early shift">
        <div slot="navigation">
          <vorno-tree-navigation-item active ${icon('groups')} label="People"></vorno-tree-navigation-item>
          <vorno-tree-navigation-item label="Invitations that nobody has answered yet"></vorno-tree-navigation-item>
          <vorno-tree-navigation-item ${icon('settings')} label="Settings"></vorno-tree-navigation-item>
        </div>
        <vorno-text slot="user">Ada Byron</vorno-text>
        <vorno-table label="People" slot="content">
          <div slot="columns">
            <vorno-table-column sticky>Name</vorno-table-column>
            <vorno-table-column>Team</vorno-table-column>
          </div>
          <div slot="rows">
            ${each(people, ([name, team]) => `<vorno-table-row><vorno-table-cell>${name}</vorno-table-cell><vorno-table-cell>${team}</vorno-table-cell></vorno-table-row>`)}
          </div>
        </vorno-table>
      </vorno-console-layout>
    </div>`,
};
