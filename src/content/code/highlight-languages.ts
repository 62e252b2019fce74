/** A block of code names its language by exactly one of these words; any other makes it plain text. */
export const highlightLanguages = [
  'html',
  'xml',
  'bash',
  'css',
  'markdown',
  'diff',
  'java',
  'javascript',
  'json',
  'kotlin',
  'makefile',
  'python',
  'scss',
  'sql',
  'swift',
  'yaml',
  'typescript',
  'dockerfile',
  'plaintext',
] as const;

export type HighlightLanguage = (typeof highlightLanguages)[number];
