import { each, type Examples } from '../../kit-page/examples';

const files = [
  ['Evacuation plan', 'Safety', '1.2 MB'],
  ['Shift rota for December', 'Front desk', '124 KB'],
  ['Minutes of the works council of 3 December, with all annexes', 'Works council', '88 KB'],
  ['Price list', 'Sales', '64 KB'],
  ['Floor plan of hall 2', 'Warehouse and loading bay', '3.4 MB'],
  ['How to report a near miss', 'Safety', '210 KB'],
  ['Canteen menu', 'Everybody', '48 KB'],
  ['Holiday calendar', 'Everybody', '16 KB'],
  ['First aiders on site', 'Safety', '22 KB'],
  ['Map of the car parks', 'Front desk', '980 KB'],
  ['Fire drill: what we have learned', 'Safety', '150 KB'],
  ['Key register', 'Front desk', '12 KB'],
] as const;

const paragraphs = [
  'Leave by the nearest stairs and meet at gate 4. Do not use the lifts.',
  'Whoever is responsible for a floor looks into every room, closes the doors and is the last to leave.',
  'Nobody goes back in before the fire brigade has said so, not even for a coat.',
];

export const examples: Examples = {
  'Files, one of them, and what is known about it': (container) => {
    container.innerHTML = `
      <div class="frame">
        <vorno-app-layout app-name="Documents" cta-icon="<vorno-icon-add></vorno-icon-add>" cta-label="Upload a file" navigation-label="Documents" sidebar-heading="About this file">
          <vorno-resource-list label="Documents" slot="navigation">
            ${each(files, ([name, team, size]) => `<vorno-resource-list-item description="${team}" label="${name}" meta="${size}"><vorno-icon-file slot="media"></vorno-icon-file></vorno-resource-list-item>`)}
          </vorno-resource-list>
          <vorno-heading as="h2" level="4" slot="app-bar" text="${files[0][0]}" truncate></vorno-heading>
          <vorno-button hide-label icon="<vorno-icon-info></vorno-icon-info>" label="About this file" slot="app-bar-controls"></vorno-button>
          <vorno-box max-width="45rem" padding="24" slot="content">
            <vorno-stack spacing="16">${each(paragraphs, (text) => `<vorno-text>${text}</vorno-text>`)}</vorno-stack>
          </vorno-box>
          <vorno-box padding="16" slot="sidebar">
            <vorno-description-list>
              <vorno-description-list-item term="Team">${files[0][1]}</vorno-description-list-item>
              <vorno-description-list-item term="Size">${files[0][2]}</vorno-description-list-item>
              <vorno-description-list-item term="Written by">Ada Byron</vorno-description-list-item>
            </vorno-description-list>
          </vorno-box>
        </vorno-app-layout>
      </div>`;
    const layout = container.querySelector('vorno-app-layout')!;
    const title = container.querySelector('vorno-heading')!;
    const [team, size] = container.querySelectorAll('vorno-description-list-item');
    container.querySelector('vorno-button')!.onclick = () => layout.toggleSidebar();
    container.querySelectorAll('vorno-resource-list-item').forEach((item, index) => {
      item.onclick = () => {
        [title.text, team!.textContent, size!.textContent] = files[index]!;
        void layout.changeMobileView('body');
      };
    });
  },
};
