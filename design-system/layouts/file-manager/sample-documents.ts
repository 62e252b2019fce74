/**
 * Holds a small fixed tree of folders and files as sample data. Folders nest through `children`,
 * which may mix both kinds; a file is told from a folder by its `type` and `url`, and a folder
 * without entries keeps an empty list.
 */
export interface SampleFile {
  name: string;
  description: string;
  /** Such as "image/png". */
  type: string;
  url: string;
}

export interface Directory {
  name: string;
  description: string;
  children: readonly (Directory | SampleFile)[];
}

export const directories: readonly Directory[] = [
  {
    name: 'Development',
    description: 'Updated 2 days ago.',
    children: [
      {
        name: 'sample.pdf',
        description: '1.02 MB, updated 2 days ago.',
        type: 'application/pdf',
        url: '/sample.pdf',
      },
      {
        name: 'sample.jpg',
        description: '124 KB, updated a month ago.',
        type: 'image/jpeg',
        url: '/sample.jpg',
      },
    ],
  },
  { name: 'People', description: 'Updated just now.', children: [] },
];
