/*
 * Describes the files that are there from the start, once as attachments for posts and messages
 * and once as stored files with their content. Both are derived from `table` with the same ids and
 * names, so an entry added there appears in both. The stored list also holds the versions of the
 * film and the portraits of the demo users, which aren't in the table.
 */
import { type AttachmentDTO } from '../../../src/core-api/attachment.dto';
import { demoId } from '../demo-id';
import { drawPortrait } from '../users/portrait.demo';
import { demoPortraits } from '../users/users.demo';
import { type StoredFile } from './stored-file';

/** The files of the folder `demo`, with the size of what is seen in pixels. */
const table = {
  warehouse: ['warehouse.jpg', 'image/jpeg', 840, 560],
  forklift: ['forklift.jpg', 'image/jpeg', 420, 560],
  racks: ['racks.jpg', 'image/jpeg', 840, 300],
  party: ['party.jpg', 'image/jpeg', 840, 560],
  tables: ['tables.jpg', 'image/jpeg', 560, 560],
  lift: ['lift.gif', 'image/gif', 320, 240],
  clouds: ['clouds.svg', 'image/svg+xml', 560, 560],
  hallPlan: ['hall-plan.svg', 'image/svg+xml', 960, 600],
  tour: ['tour.mp4', 'video/mp4', 640, 360],
  handbook: ['handbook.pdf', 'application/pdf'],
  stock: ['stock.csv', 'text/csv'],
  canteen: ['canteen.txt', 'text/plain'],
  shiftBell: ['shift-bell.mp3', 'audio/mpeg'],
  roster: ['roster.jpg', 'image/jpeg', 1200, 1600],
  stormWarning: ['storm-warning.png', 'image/png', 1080, 2340],
  customsForm: ['customs-form.pdf', 'application/pdf'],
  safetyRules: ['handbook.pdf', 'application/pdf'],
} as const;

type Name = keyof typeof table;

/** What phones, scanners and people called them, where that isn't the name in the folder. */
const givenNames: Partial<Record<Name, string>> = {
  roster: 'IMG_2041.jpg',
  stormWarning: 'Screenshot_20241217-061204.png',
  customsForm: 'Scan_0093.pdf',
  safetyRules:
    'Safety rules for halls 1 to 4, the annexe and visitors, revised after the inspection, Version 7 (final).pdf',
};

/**
 * `Object.keys` is typed as plain strings, hence the cast.
 */
const names = Object.keys(table) as Name[];

/**
 * Calls `valueOf` once for each key of the table. Ids come from the key, not from the file name:
 * `handbook` and `safetyRules` share handbook.pdf but have two ids.
 */
function byName<Value>(valueOf: (name: Name) => Value): Record<Name, Value> {
  return Object.fromEntries(names.map((name) => [name, valueOf(name)])) as Record<Name, Value>;
}

/** Their ids. */
export const demoFiles = byName((name) => demoId(`file ${name}`));

/** The same files, as they belong to a post or a message. */
export const demoAttachments = byName((name): AttachmentDTO => {
  // Entries without a size, such as `stock`, leave width and height undefined.
  const [fileName, type, width, height] = table[name];
  return {
    file_id: demoFiles[name],
    file_name: givenNames[name] ?? fileName,
    mime_type: type,
    streamable_video: type === 'video/mp4',
    width,
    height,
  };
});

/**
 * Resolved against this module, so the working directory doesn't matter.
 */
const inFolder = (fileName: string) => new URL(`demo/${fileName}`, import.meta.url);

/**
 * The film's versions are told apart by a suffix on its id; `_big` and `_small` hold the same
 * tour.mp4. Portraits are drawn while the module loads, whereas the other files are given only as
 * URLs.
 */
export const storedDemoFiles: StoredFile[] = [
  ...names.map((name) => {
    const [fileName, type, width, height] = table[name];
    // Uses the name in the folder even where another is shown: `roster` lies in roster.jpg but is
    // called IMG_2041.jpg.
    const content = inFolder(fileName);
    return { id: demoFiles[name], name: givenNames[name] ?? fileName, type, width, height, content };
  }),
  ...['big', 'small'].map((size) => ({
    id: `${demoFiles.tour}_${size}`,
    name: 'tour.mp4',
    type: 'video/mp4',
    content: inFolder('tour.mp4'),
  })),
  { id: `${demoFiles.tour}_poster`, name: 'tour.jpg', type: 'image/jpeg', content: inFolder('tour.jpg') },
  ...demoPortraits.map(([id, look], number) => ({
    id,
    name: 'portrait.svg',
    type: 'image/svg+xml',
    content: Buffer.from(drawPortrait(look, number)),
  })),
];
