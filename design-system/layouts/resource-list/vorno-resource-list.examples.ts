import { type Examples } from '../../kit-page/examples';

const folder = '<vorno-icon-folder-shared slot="media"></vorno-icon-folder-shared>';
const avatar = (name: string, initials: string, color: string) =>
  `<vorno-avatar color="${color}" initials="${initials}" label="${name}" slot="media" badge="<vorno-badge intent='kiwi' variant='dot'></vorno-badge>"></vorno-avatar>`;

export const examples: Examples = {
  Folders: `
    <vorno-resource-list label="Documents">
      <vorno-resource-list-item description="Updated 2 days ago" label="Safety" menu-trigger-id="safety-menu">${folder}</vorno-resource-list-item>
      <vorno-resource-list-item href="#vorno-resource-list" description="Minutes, plans and everything else that the works council has written" label="Works council, all meetings since the new building was opened" meta="12 files">${folder}</vorno-resource-list-item>
      <vorno-resource-list-item disabled label="Archive" menu-trigger-id="archive-menu">${folder}</vorno-resource-list-item>
    </vorno-resource-list>
    <vorno-popover label="Safety" popover-id="safety-popover" trigger="safety-menu">
      <vorno-action-list><vorno-action-list-item label="Rename"></vorno-action-list-item></vorno-action-list>
    </vorno-popover>`,
  'People to choose from': `
    <vorno-resource-list label="People">
      <vorno-resource-list-item checked description="Analysis" label="Ada Byron" selectable>${avatar('Ada Byron', 'AB', 'kiwi')}</vorno-resource-list-item>
      <vorno-resource-list-item description="Front desk" label="Ben Okafor" selectable>${avatar('Ben Okafor', 'BO', 'grape')}</vorno-resource-list-item>
      <vorno-resource-list-item disabled hide-divider label="Chioma Adeyemi" selectable>${avatar('Chioma Adeyemi', 'CA', 'banana')}</vorno-resource-list-item>
    </vorno-resource-list>`,
  'Files on their way': `
    <vorno-resource-list label="Attachments">
      <vorno-resource-list-file-item description="2 MB" label="floor-plan.pdf" removable></vorno-resource-list-file-item>
      <vorno-resource-list-file-item description="48 MB" label="tour.mp4" loading removable></vorno-resource-list-file-item>
      <vorno-resource-list-file-item error-message="The file is too large." label="all-photos.zip" removable></vorno-resource-list-file-item>
    </vorno-resource-list>`,
};
