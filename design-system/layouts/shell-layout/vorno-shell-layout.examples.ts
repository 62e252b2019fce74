import { type Examples } from '../../kit-page/examples';

const entry = (icon: string, label: string, attributes = '') => `
  <vorno-shell-navigation-item label="${label}" ${attributes}>
    <vorno-icon-${icon} slot="icon"></vorno-icon-${icon}>
  </vorno-shell-navigation-item>`;

export const examples: Examples = {
  'An app with its navigation': (container) => {
    container.innerHTML = `
      <div class="frame">
        <vorno-shell-layout style="height: 100%">
          <vorno-text align="center" class="sample" size="sm" slot="banner">Gate 4 is closed until noon.</vorno-text>
          <vorno-heading as="p" level="3" slot="logo-expanded" text="Harbour" truncate></vorno-heading>
          <vorno-heading as="p" level="3" slot="logo-collapsed" text="H"></vorno-heading>
          <div slot="main-navigation">
            ${entry('groups', 'People', 'active')}
            ${entry('chat-bubble', 'Chats', 'badge-label="12"')}
            ${entry('folder', 'Documents of all teams and sites')}
          </div>
          <div slot="main" style="padding: 1rem">
            <vorno-button label="Menu" variant="flat"></vorno-button>
            <vorno-text>Ada, Ben and Chioma are on site.</vorno-text>
          </div>
        </vorno-shell-layout>
      </div>`;
    container.querySelector('vorno-button')!.onclick = () =>
      container.querySelector('vorno-shell-layout')!.extendSidebar();
  },
};
