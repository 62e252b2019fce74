/** Skin and hair. */
const complexions = {
  blond: ['#f6cfae', '#e3b55f'],
  ginger: ['#f8d3b8', '#c4622d'],
  brown: ['#eebb93', '#6b4226'],
  black: ['#d99a6c', '#2b2422'],
  dark: ['#8a5536', '#1f1a19'],
  grey: ['#f0c6a6', '#b9bec4'],
};

/**
 * Taken from the keys of `hairs`, so a new hairstyle there is at once allowed in a `Look`.
 */
type Hair = keyof typeof hairs;
type Extra = 'beard' | 'glasses';

/** What somebody looks like: 'grey bun glasses'. */
export type Look = `${keyof typeof complexions} ${Hair}` | `${keyof typeof complexions} ${Hair} ${Extra}`;

/** Behind and in front of the head. The colours of a scarf and a cap are those of the clothes. */
const hairs = {
  bald: ['', ''],
  short: [
    '',
    '<path d="M62 92c-6-42 14-56 40-56s44 16 36 56c-4-18-12-26-24-28-18 2-44-4-52 28z" fill="HAIR" />',
  ],
  long: [
    '<path d="M56 150c-10-70 0-116 44-116s54 46 44 116z" fill="HAIR" />',
    '<path d="M63 94c-2-40 14-52 37-52s39 12 37 52c-6-20-16-30-30-32-12 14-34 12-44 32z" fill="HAIR" />',
  ],
  bob: [
    '<rect x="53" y="38" width="94" height="92" rx="42" fill="HAIR" />',
    '<path d="M63 88c0-34 14-46 37-46s37 12 37 46c-24-6-50-6-74 0z" fill="HAIR" />',
  ],
  bun: [
    '<circle cx="100" cy="30" r="18" fill="HAIR" />',
    '<path d="M62 92c-4-40 14-54 38-54s42 14 38 54c-6-20-18-30-38-30s-32 10-38 30z" fill="HAIR" />',
  ],
  curls: [
    '<g fill="HAIR"><circle cx="64" cy="70" r="20" /><circle cx="136" cy="70" r="20" /><circle cx="60" cy="94" r="16" /><circle cx="140" cy="94" r="16" /></g>',
    '<g fill="HAIR"><circle cx="76" cy="52" r="19" /><circle cx="100" cy="44" r="20" /><circle cx="124" cy="52" r="19" /></g>',
  ],
  scarf: [
    '<path d="M52 165c-8-80 0-132 48-132s56 52 48 132z" fill="CLOTHES" />',
    '<path d="M61 96c-3-40 13-57 39-57s42 17 39 57c-6-24-18-34-39-34s-33 10-39 34zM66 118c8 22 60 22 68 0l8 44H58z" fill="CLOTHES" />',
  ],
  cap: [
    '',
    '<path d="M61 72c0-30 16-42 39-42s39 12 39 42z" fill="CLOTHES" /><path d="M60 68h92c2 0 2 7-2 7H60z" fill="#22303d" />',
  ],
};

/**
 * The beard carries the HAIR placeholder and so matches the hair, even on a bald head.
 */
const extras: Record<Extra, string> = {
  beard:
    '<path d="M64 98c2 50 70 50 72 0-6 12-16 12-36 12s-30 0-36-12zm24 18h24c-2 8-22 8-24 0z" fill="HAIR" fill-rule="evenodd" />',
  glasses:
    '<g fill="#fff4" stroke="#22303d" stroke-width="3"><circle cx="85" cy="92" r="11" /><circle cx="115" cy="92" r="11" /><path d="M96 91h8" /></g>',
};

/**
 * The backgrounds and the clothes are eight colours each. `drawPortrait` multiplies by 5 and 3,
 * which share no factor with 8, so eight consecutive numbers use every colour once; a list of
 * another length may lose that.
 */
const backgrounds = ['#cfe4f5', '#dcefd9', '#fbe6c3', '#f6d6d2', '#e2dbf3', '#cdebe8', '#f3e0ec', '#e4e8ec'];
const clothes = ['#2a4b6d', '#f2a024', '#3f8f7a', '#b5485d', '#6a5aa8', '#4375a8', '#d96c3f', '#56636f'];

/** A drawn person. The number tells those of the same look apart by their colours. */
export function drawPortrait(look: Look, number: number): string {
  // The parts are separated by single spaces in the order of the `Look` type, which is what makes
  // the cast hold. A look of two words leaves `extra` undefined.
  const [complexion, hair, extra] = look.split(' ') as [keyof typeof complexions, Hair, Extra?];
  const [skin = '', hairColour = ''] = complexions[complexion];
  const [behind = '', front = ''] = hairs[hair];
  // Number 3 gets background 15 % 8 = 7 and clothes 9 % 8 = 1. The different steps keep the two
  // from moving through their lists in parallel.
  const colour = (list: string[], step: number) => list[(number * step) % list.length] ?? '';
  // Later shapes cover earlier ones, so the order is the layering: hair behind, body, neck, head,
  // beard, face, hair in front, glasses. The beard comes before the mouth, which would otherwise
  // be painted over, and glasses lie on top of the eyes. HAIR and CLOTHES are replaced at the very
  // end, in the finished string, because they occur in the inserted pieces as well as in the
  // frame.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="1000" height="1000" viewBox="0 0 200 200">
  <rect width="200" height="200" fill="${colour(backgrounds, 5)}" />
  ${behind}
  <path d="M22 200c0-40 32-54 78-54s78 14 78 54z" fill="CLOTHES" />
  <path d="M84 118h32v30c0 16-32 16-32 0z" fill="${skin}" /><path d="M84 126c10 12 22 12 32 0v8c-10 10-22 10-32 0z" fill="#0002" />
  <ellipse cx="100" cy="90" rx="37" ry="44" fill="${skin}" />
  ${extra === 'beard' ? extras.beard : ''}
  <g fill="#22303d"><circle cx="85" cy="92" r="4" /><circle cx="115" cy="92" r="4" /></g>
  <path d="M79 81q6-4 12 0M109 81q6-4 12 0M88 113q12 11 24 0" fill="none" stroke="#22303d" stroke-width="3" stroke-linecap="round" />
  ${front}
  ${extra === 'glasses' ? extras.glasses : ''}
</svg>`
    .replaceAll('HAIR', hairColour)
    .replaceAll('CLOTHES', colour(clothes, 3));
}
