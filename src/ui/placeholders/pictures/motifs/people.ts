/**
 * Keeps the looks of the six people in one place, so that a person has the same hair, skin and
 * clothes in whichever drawing they appear. Each entry in `people` combines a hair style with
 * spread pairs of skin and clothing colours. Drawings pass a key of that table to `lookOf` and
 * take their fills and outlines from the result.
 */
interface Look {
  readonly hair: Hair;
  readonly hairColor: string;
  readonly skin: string;
  /** The skin in the shadow of the chin. */
  readonly neck: string;
  readonly top: string;
  readonly sleeves: string;
}

/**
 * The outlines use the coordinates of the head drawing: the neck stands on 0 0, and up is
 * negative.
 */
interface Hair {
  /** What falls behind face and ears. */
  readonly behind?: string;
  /**
   * Painted last, over the face.
   */
  readonly front: string;
}

/**
 * The beard starts with this outline and appends its own, so both are one path in one colour.
 */
const short =
  'M-23-44C-28-60-27-72-17-78-5-85 13-84 20-76 28-68 27-56 23-44 22-52 20-57 17-61 4-59-8-60-15-64-20-59-22-52-23-44Z';

/**
 * `satisfies` checks the entries but keeps their exact keys, so a misspelt style in `people` does
 * not compile.
 */
const hair = {
  beard: {
    front: `${short}M-23-48C-22-24-13-13 0-13 13-13 22-24 23-48 19-39 14-37 9-38 4-40-4-40-9-38-14-37-19-39-23-48Z`,
  },
  bob: {
    behind:
      'M0-83C21-83 29-70 29-50 29-36 30-26 33-17 26-10 10-10 0-10-10-10-26-10-33-17-30-26-29-36-29-50-29-70-21-83 0-83Z',
    front: 'M-24-38C-28-66-18-80 0-80 18-80 28-66 24-38 23-48 20-56 16-60 4-57-8-58-16-60-20-56-23-48-24-38Z',
  },
  bun: {
    front:
      'M16-88a12 12 0 1 0-24 0 12 12 0 0 0 24 0ZM-23-46C-27-70-17-81 0-81 17-81 27-70 23-46 21-58 14-65 0-65-14-65-21-58-23-46Z',
  },
  curls: {
    behind:
      'M0-92C9-92 15-89 19-84 27-83 33-76 33-68 38-62 38-53 33-47 32-39 26-34 19-34H-19C-26-34-32-39-33-47-38-53-38-62-33-68-33-76-27-83-19-84-15-89-9-92 0-92Z',
    front:
      'M-24-42C-27-68-16-82 0-82 16-82 27-68 24-42 23-50 20-56 15-58 10-62 5-58 0-60-5-58-10-62-15-58-20-56-23-50-24-42Z',
  },
  long: {
    behind: 'M0-84C22-84 30-70 30-48 30-26 31-8 36 8 14 14-14 14-36 8-31-8-30-26-30-48-30-70-22-84 0-84Z',
    front: 'M-24-38C-28-66-18-80 0-80 18-80 28-66 24-38 22-54 14-64 2-69-8-62-20-56-24-38Z',
  },
  short: { front: short },
} satisfies Record<string, Hair>;

/**
 * Skin and neck come as a pair, since the neck has to be a darker tone of the same skin.
 */
const light = { skin: '#f6c9ae', neck: '#e5aa8c' };
const tan = { skin: '#d99a72', neck: '#bf7f5a' };
const dark = { skin: '#8a5540', neck: '#6f4031' };

const blue = { top: '#0026ff', sleeves: '#001fcc' };
const green = { top: '#60b29c', sleeves: '#3b868a' };
const teal = { top: '#3b868a', sleeves: '#095344' };
const forest = { top: '#095344', sleeves: '#141624' };

/** Those who appear in the pictures. */
export const people = {
  ada: { hair: hair.bun, hairColor: '#141624', ...light, ...green },
  ben: { hair: hair.short, hairColor: '#141624', ...dark, ...blue },
  cleo: { hair: hair.long, hairColor: '#2d2c47', ...tan, ...blue },
  dan: { hair: hair.beard, hairColor: '#2d2c47', ...light, ...forest },
  eva: { hair: hair.curls, hairColor: '#141624', ...dark, ...teal },
  fay: { hair: hair.bob, hairColor: '#141624', ...tan, ...green },
} satisfies Record<string, Look>;

/**
 * Follows the table: a new entry there is a valid person at once.
 */
export type Person = keyof typeof people;

/**
 * The declared `Look` lets callers read `hair.behind` for everybody, even where the style has
 * none.
 */
export const lookOf = (person: Person): Look => people[person];
