import { each, type Examples } from '../../kit-page/examples';

const files = [
  ['Evacuation plan', '1.2 MB, updated 2 days ago'],
  ['Shift rota for December', '124 KB, updated yesterday'],
  ['Minutes of the works council of 3 December', '88 KB, updated a week ago'],
];

export const examples: Examples = {
  'Files, one of them, and what is known about it': (container) => {
    container.innerHTML = `
      <div class="frame">
        <vorno-app-layout app-name="Documents" cta-icon="<vorno-icon-add></vorno-icon-add>" cta-label="Upload a file" navigation-label="Documents" sidebar-heading="About this file">
          <vorno-resource-list label="Documents" slot="navigation">
            ${each(files, ([name, text]) => `<vorno-resource-list-item description="${text}" label="${name}"><vorno-icon-file slot="media"></vorno-icon-file></vorno-resource-list-item>`)}
          </vorno-resource-list>
          <vorno-heading as="h2" level="4" slot="app-bar" text="${files[0]![0]}" truncate></vorno-heading>
          <vorno-button hide-label icon="<vorno-icon-info></vorno-icon-info>" label="About this file" slot="app-bar-controls"></vorno-button>
          <vorno-text slot="content" style="padding: 1rem">Leave by the nearest stairs and meet at gate 4.</vorno-text>
          <vorno-text color="subdued" slot="sidebar" style="padding: 1rem">Ada Byron wrote it.</vorno-text>
        </vorno-app-layout>
      </div>`;
    const layout = container.querySelector('vorno-app-layout')!;
    const title = container.querySelector('vorno-heading')!;
    container.querySelector('vorno-button')!.onclick = () => layout.toggleSidebar();
    for (const item of container.querySelectorAll('vorno-resource-list-item')) {
      item.onclick = () => {
        title.text = item.label;
        void layout.changeMobileView('body');
      };
    }
  },
};
