import { each, type Examples } from '../../kit-page/examples';

const entry = (icon: string, label: string, attributes = '') => `
  <vorno-shell-navigation-item label="${label}" ${attributes}>
    <vorno-icon-${icon} slot="icon"></vorno-icon-${icon}>
  </vorno-shell-navigation-item>`;

const chats = [
  ['Front desk', 'Ben: The parcel for hall 2 has come.', '9:41'],
  ['Ada Byron', 'Thank you, I will have a look at it this afternoon.', '9:12'],
  ['Early shift', 'Chioma: Who has the key of the forklift?', 'Yesterday'],
  ['Works council', 'The minutes are in the documents.', 'Tuesday'],
] as const;

export const examples: Examples = {
  'An app with its navigation': (container) => {
    container.innerHTML = `
      <div class="frame">
        <vorno-shell-layout style="height: 100%">
          <vorno-text align="center" class="sample" size="sm" slot="banner">Gate 4 is closed until noon.</vorno-text>
          <vorno-heading as="p" level="3" slot="logo-expanded" text="Harbour" truncate></vorno-heading>
          <vorno-heading as="p" level="3" slot="logo-collapsed" text="H"></vorno-heading>
          <div slot="main-navigation">
            ${entry('groups', 'People')}
            ${entry('chat-bubble', 'Chats', 'active badge-label="12"')}
            ${entry('folder', 'Documents of all teams and sites')}
          </div>
          <div slot="main">
            <vorno-app-bar>
              <vorno-button class="only-beside-a-drawer" hide-label icon="<vorno-icon-menu></vorno-icon-menu>" label="Menu" slot="cta"></vorno-button>
              <vorno-heading as="h2" level="3" slot="heading" text="Chats"></vorno-heading>
              <vorno-button intent="primary" label="New chat" slot="right-controls" variant="flat"></vorno-button>
            </vorno-app-bar>
            <vorno-resource-list label="Chats">
              ${each(chats, ([name, text, time]) => `<vorno-resource-list-item description="${text}" label="${name}" meta="${time}"><vorno-avatar initials="${name[0]}" label="${name}" slot="media"></vorno-avatar></vorno-resource-list-item>`)}
            </vorno-resource-list>
          </div>
        </vorno-shell-layout>
      </div>`;
    container.querySelector('vorno-button')!.onclick = async () => {
      await container.querySelector('vorno-shell-layout')!.extendSidebar();
      container.querySelector('vorno-shell-navigation-item')!.focus();
    };
  },
};
