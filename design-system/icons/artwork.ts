import {
  both,
  box,
  cut,
  disc,
  evenOdd,
  flip,
  join,
  line,
  mirror,
  move,
  resize,
  ring,
  shape,
  turn,
  type Drawing,
} from './drawing';

/** An icon is one path, or several whose order pages may count on. */
type Artwork = Record<string, Drawing | Drawing[]>;

/** A bar from the upper left to the lower right strikes a drawing through, with a gap of its width above it. */
const struck = (drawing: Drawing, bar: Drawing, width: number) =>
  join(cut(drawing, move(bar, width * Math.SQRT1_2, -width * Math.SQRT1_2)), bar);

const arrowDownward = join(line(2, [12, 5], [12, 18.57]), line(2, [5.4, 11.97], [12, 18.57], [18.6, 11.97]));
const doubleArrowRight = join(
  line(2, [6.84, 7.42], [11.42, 12], [6.84, 16.58]),
  line(2, [13.42, 7.42], [18, 12], [13.42, 16.58]),
);
const chevronRight = line(2.25, [9.395, 7.4], [13.995, 12.005], [9.395, 16.61]);
const expandMore = move(turn(chevronRight, 90), 0, -0.035);
const arrowBack = line(2, [15, 5], [8, 12], [15, 19]);
const upOfTwo = join(
  line(1.9, [8.35, 4.34], [8.35, 17.6]),
  line(1.9, [5.22, 7.47], [8.35, 4.34], [11.48, 7.47]),
);

const arrows: Artwork = {
  'arrow-downward': arrowDownward,
  'arrow-upward': flip(arrowDownward),
  'arrow-left': turn(arrowDownward, 90),
  'arrow-right': turn(arrowDownward, -90),
  'arrow-right-small': shape([9.7, 7.376, 0.8], [14.675, 12, 0.8], [9.7, 16.624, 0.8]),
  'arrow-back': arrowBack,
  'arrow-forward': mirror(arrowBack),
  'double-arrow-right': doubleArrowRight,
  'double-arrow-left': turn(doubleArrowRight, 180),
  'chevron-left': mirror(chevronRight, 11.695),
  'chevron-right': chevronRight,
  'expand-more': expandMore,
  'expand-less': flip(expandMore, 11.67),
  'open-in-new': join(
    line(2.3, [10.6, 3.95], [3.95, 3.95], [3.95, 20.05], [20.05, 20.05], [20.05, 13.4]),
    line(2.3, [14.99, 3.95], [20.05, 3.95], [20.05, 9.01]),
    line(2.3, [20.05, 3.95], [11, 13]),
  ),
  sync: join(upOfTwo, turn(upOfTwo, 180)),
  logout: join(
    line(2.3, [10.85, 3.95], [3.88, 3.95], [3.88, 20.05], [10.85, 20.05]),
    line(2.3, [9.65, 12], [19.65, 12]),
    line(2.3, [16.2, 8.55], [19.65, 12], [16.2, 15.45]),
  ),
};

const remove = line(2.3, [6, 12], [18, 12]);
const dot = disc(12, 12, 2.1);
const moreHorizontal = join(move(dot, -6.17, 0), dot, move(dot, 6.17, 0));
const menuBar = line(2, [4, 7], [20, 7]);

const cross = (width: number, reach: number) =>
  join(
    line(width, [12 - reach, 12 - reach], [12 + reach, 12 + reach]),
    line(width, [12 + reach, 12 - reach], [12 - reach, 12 + reach]),
  );

const actions: Artwork = {
  add: join(remove, turn(remove, 90)),
  remove,
  close: cross(2.3, 5.58),
  'close-small': cross(2.3, 4.78),
  cancel: cut(disc(12, 12, 10), cross(1.8, 2.8)),
  check: line(2.3, [5.29, 12.35], [9.52, 16.58], [18.7, 7.4]),
  'check-small': line(3, [6.62, 13.5], [9.56, 16.44], [17.56, 8.44]),
  'check-strong': evenOdd(line(3, [5.5, 13.5], [9, 17], [18.5, 7.5])),
  'check-circle': cut(disc(12, 12, 10), line(2, [7.5, 12.25], [10.5, 15.25], [16.5, 9.25])),
  edit: join(
    shape([3, 21, 0.6], [3, 17.1], [13.1, 7], [17, 10.9], [6.9, 21]),
    shape([14.4, 5.7], [17.55, 2.55, 1.1], [21.45, 6.45, 1.1], [18.3, 9.6]),
  ),
  delete: [
    join(line(2, [6, 5], [18, 5]), shape([8.1, 5], [9.5, 3, 0.5], [14.5, 3, 0.5], [15.9, 5])),
    box(6, 7, 18, 21, 2),
  ],
  search: join(ring(9.43, 9.45, 6.6, 2.2), line(2.2, [14.2, 14.22], [19.63, 19.65])),
  'search-strong': join(ring(9.13, 9.32, 6.9, 3.05), line(3.05, [13.2, 13.39], [19.615, 19.775])),
  filter: join(menuBar, line(2, [7, 12], [17, 12]), line(2, [11, 17], [13, 17])),
  'more-horizontal': moreHorizontal,
  'more-vertikal': turn(moreHorizontal, 90),
  'drag-handle': join(...[9, 15].flatMap((x) => [6, 12, 18].map((y) => disc(x, y, 1.5)))),
};

/** A figure's shoulders: from a flat foot they rise so far, then round to the top. */
const shoulders = (x: number, top: number, half: number, rounding: number, foot: number, corner = 1) =>
  shape(
    [x - half, top, rounding, half],
    [x + half, top, half, rounding],
    [x + half, foot, corner],
    [x - half, foot, corner],
  );

/** What these shoulders hide of a figure behind them, with a gap about them. */
const hiddenBy = (x: number, top: number, half: number, rounding: number, gap: number) =>
  shoulders(x, top - gap, half + gap, rounding + gap, 30);

const person = join(disc(12, 8, 4), shoulders(12, 14, 8, 5, 20));
const torso = (grow = 0) =>
  shape(
    [7.6 - grow, 11.7 - grow, 4 + grow],
    [16.4 + grow, 11.7 - grow, 4 + grow],
    [16.4 + grow, 19.5 + grow, 2 + grow],
    [7.6 - grow, 19.5 + grow, 2 + grow],
  );
const sideHead = disc(5.1, 9.6, 1.7);
const sideBody = cut(shape([2, 12.6, 2], [9, 12.6], [9, 18], [2, 18, 2]), torso(1.5));
const threeBlocks = [sideHead, mirror(sideHead), mirror(sideBody), disc(12, 7.5, 3), torso(), sideBody];
const sideDot = disc(5.1, 9.8, 1.5);
const sideLine = line(1.5, [6.2, 13.35], [2.75, 13.35, 1.25], [2.75, 17.25, 1.25], [5.2, 17.25]);
const sideFigure = join(disc(4, 11, 2), cut(shoulders(4, 14, 4, 3, 18), hiddenBy(12, 13, 6, 4, 1.5)));
const assign = join(line(2, [2, 10], [5.5, 10]), shape([5, 6.2, 0.8], [10, 10, 0.8], [5, 13.8, 0.8]));

const people: Artwork = {
  person,
  'person-off': struck(
    join(disc(12.8, 7.4, 4), shape([4.5, 12.2, 6, 7], [20.8, 12.2, 6, 5.2], [20.8, 19], [4.5, 19])),
    line(2, [3.51, 3.51], [20.49, 20.49]),
    2,
  ),
  'people-alt': [
    evenOdd(cut(shoulders(15, 13.5, 8, 5.5, 20), hiddenBy(9, 13.5, 8, 5.5, 2))),
    disc(9, 8, 4),
    evenOdd(cut(disc(15, 8, 4), disc(9, 8, 6))),
    evenOdd(shoulders(9, 13.5, 8, 5.5, 20)),
  ],
  groups: join(disc(12, 9, 3), shoulders(12, 13, 6, 4, 18), sideFigure, mirror(sideFigure)),
  'groups-custom': threeBlocks,
  'groups-filled': threeBlocks,
  'groups-outlined': [
    ring(12, 7.5, 3, 1.5),
    cut(torso(), torso(-1.5)),
    mirror(sideLine),
    sideLine,
    sideDot,
    mirror(sideDot),
  ],
  'user-assign': join(move(person, 3, 0), assign),
  'group-assign': join(
    move(assign, -1, 1),
    disc(13.5, 8, 3),
    shoulders(13.5, 13, 6, 4, 18),
    cut(disc(18, 8, 3), disc(13.5, 8, 5)),
    cut(shoulders(18, 13, 6, 4, 18), hiddenBy(13.5, 13, 6, 4, 2)),
  ),
};

const page = cut(
  shape([4, 2, 2], [14, 2, 0.8], [20, 8, 0.8], [20, 22, 2], [4, 22, 2]),
  shape([13, 3.6], [18.4, 9], [13, 9, 1]),
);
const folder = shape([2, 4, 2], [10, 4, 0.8], [12, 6], [22, 6, 2], [22, 20, 2], [2, 20, 2]);
const hook = line(2.3, [9.7, 8.4], [2.77, 8.4, 3.6], [2.77, 15.6, 3.6], [9.7, 15.6]);

const files: Artwork = {
  copy: join(box(7, 2, 20, 18, 2), line(2, [4, 7], [4, 21], [16, 21])),
  'file-copy': join(
    cut(
      shape([6, 1, 2], [15, 1, 0.8], [21, 7, 0.8], [21, 19, 2], [6, 19, 2]),
      shape([8, 3], [14, 3], [14, 8, 1], [19, 8], [19, 17], [8, 17]),
    ),
    line(2, [3, 6], [3, 22], [17, 22]),
  ),
  file: page,
  description: cut(page, line(2, [9, 13], [15, 13]), line(2, [9, 17], [15, 17])),
  folder,
  'folder-shared': cut(folder, move(resize(person, 0.5), 0, 1)),
  attachment: turn(
    line(
      1.5,
      [18.02, 16.25],
      [2.11, 16.25, 4.2],
      [2.11, 7.85, 4.2],
      [21.86, 7.85, 2.8],
      [21.86, 13.45, 2.8],
      [4.91, 13.45, 1.4],
      [4.91, 10.65, 1.4],
      [18.02, 10.65],
    ),
    -45,
  ),
  link: turn(join(hook, turn(hook, 180), line(2, [8.6, 12], [15.4, 12])), -45),
  download: join(
    line(2.3, [12, 4.6], [12, 15]),
    line(2.3, [7.9, 10.9], [12, 15], [16.1, 10.9]),
    line(2.3, [4.75, 15.5], [4.75, 19.23], [19.23, 19.23], [19.23, 15.5]),
  ),
  'cloud-upload': cut(
    join(disc(7, 14, 6), disc(12, 11, 7), disc(18, 15, 5), box(7, 12, 18, 20)),
    line(2, [12, 10], [12, 23]),
    line(2, [8.5, 13.5], [12, 10], [15.5, 13.5]),
  ),
  print: join(
    cut(box(6, 2.8, 18, 9, 1), box(8, 4.8, 16, 8)),
    cut(
      shape([1.8, 7.3, 3.2], [22.2, 7.3, 3.2], [22.2, 17.6, 1], [1.8, 17.6, 1]),
      shape([3.8, 9.3, 1.2], [20.2, 9.3, 1.2], [20.2, 15.6], [3.8, 15.6]),
      box(7, 14, 17, 18),
    ),
    cut(box(6, 13.1, 18, 21.3, 1), box(8, 15.1, 16, 19.3)),
    disc(17.4, 11.2, 1),
  ),
  inventory: cut(
    join(
      shape([2, 2, 2], [22, 2, 2], [22, 9, 0.5], [2, 9, 0.5]),
      shape([3, 8], [21, 8], [21, 22, 2], [3, 22, 2]),
    ),
    box(4, 4, 20, 7),
    line(2, [10, 13], [14, 13]),
  ),
  bookmark: cut(
    shape([5, 3, 2], [19, 3, 2], [19, 20.738, 0.5], [12, 17.738], [5, 20.738, 0.5]),
    shape([7, 5], [17, 5], [17, 17.705], [12, 15.562], [7, 17.705]),
  ),
};

const tile = box(3.5, 3.5, 10.5, 10.5, 2.3);
const hollowTile = cut(box(3.5, 3.5, 11, 11, 2.3), box(5, 5, 9.5, 9.5, 0.8));
const fourfold = (drawing: Drawing) => [drawing, mirror(drawing), flip(drawing), turn(drawing, 180)];
const corner = line(2.3, [5.93, 9.05], [5.93, 5.93], [9.05, 5.93]);

const bookPage = join(
  line(2, [12, 6.4], [7, 3.36, 9.6], [2, 6.4]),
  line(2, [2, 6.4], [2, 17.9]),
  line(2, [2, 17.9], [6.9, 15.2, 9.2], [12, 18.48]),
);
const textLine = line(1.5, [14.75, 8.3], [17, 7.76, 9.6], [19.25, 8.3]);
const eyeWhite = both(disc(12, 16.317, 11.817), disc(12, 7.683, 11.817));
const eye = cut(eyeWhite, ring(12, 12, 5, 2));

const views: Artwork = {
  menu: join(menuBar, move(menuBar, 0, 5), move(menuBar, 0, 10)),
  'menu-filled': fourfold(tile),
  'menu-outlined': fourfold(hollowTile),
  'menu-book': join(
    bookPage,
    mirror(bookPage),
    line(2, [12, 6.4], [12, 18]),
    textLine,
    move(textLine, 0, 2.8),
    move(textLine, 0, 5.6),
  ),
  column: cut(box(2, 4, 22, 20, 2), box(4, 6, 8, 18), box(10, 6, 14, 18), box(16, 6, 20, 18)),
  fullscreen: join(...fourfold(corner)),
  'fullscreen-exit': join(...fourfold(turn(corner, 180, 7.49, 7.49))),
  visibility: eye,
  'visibility-off': struck(move(eye, 0, -0.5), line(2, [2.84, 3.84], [19.16, 20.16]), 2),
};

/** The foot of a speech bubble: under its left side, with a round point so far down. */
const bubbleTail = (x: number, top: number, bottom: number) => {
  const point = bottom + 0.6 * Math.SQRT2;
  return shape([x, top - 3], [x + point - top + 3, top - 3], [x, point, 0.6]);
};
const chatBubble = shape([3, 3, 9], [21, 3, 9], [21, 21, 9], [3, 21, 0.8]);
const newsCard = box(3, 3, 21, 21, 3.5);
const tickOfTwo = line(2, [2.44, 12.38], [6.44, 16.38], [15.38, 7.44]);

const communication: Artwork = {
  mail: cut(box(2, 4, 22, 20, 2), line(1.8, [5, 7.2], [12, 12], [19, 7.2])),
  message: cut(
    join(box(2, 2, 22, 17, 2), bubbleTail(2, 17, 20.61)),
    line(1.5, [6.75, 6.75], [17.25, 6.75]),
    line(1.5, [6.75, 9.75], [17.25, 9.75]),
    line(1.5, [6.75, 12.75], [13.25, 12.75]),
  ),
  'chat-bubble': join(box(3, 3, 21, 17, 2), bubbleTail(7.5, 17, 21.44)),
  comment: [
    join(box(2, 2, 17, 13, 2), bubbleTail(2, 13, 16.6)),
    join(
      shape([19, 6.5, 1], [22, 6.5, 1], [22, 18, 2], [7, 18, 1], [7, 15, 1], [19, 15]),
      mirror(bubbleTail(2, 18, 21.29)),
    ),
  ],
  'chats-outlined': [
    cut(chatBubble, shape([4.5, 4.5, 7.5], [19.5, 4.5, 7.5], [19.5, 19.5, 7.5], [4.5, 19.5])),
    disc(10, 12, 1.2),
    disc(14, 12, 1.2),
  ],
  'chats-filled': cut(chatBubble, disc(9.65, 12, 1.35), disc(14.35, 12, 1.35)),
  send: shape([3, 3.935, 1.1], [22.166, 12, 1.1], [3, 20.065, 1.1], [3, 14, 0.6], [10, 12], [3, 10, 0.6]),
  mention: join(
    ring(12, 12, 5.2, 2),
    line(
      2,
      [16.2, 12],
      [16.2, 16, 2.49],
      [21.18, 16, 2.49],
      [21.18, 2.83, 9.17],
      [2.83, 2.83, 9.17],
      [2.83, 21.18, 9.17],
      [16, 21.18],
    ),
  ),
  recieved: [tickOfTwo, cut(move(tickOfTwo, 6.68, 0), line(4.4, [0, 22.82], [22.82, 0]))],
  phone: shape(
    [3.02, 3.02, 1],
    [8.2, 3.02, 1],
    [9, 8.6, 1],
    [6.4, 10.6],
    [9.1, 14.9, 18],
    [13.4, 17.6],
    [15.4, 15, 1],
    [20.98, 15.8, 1],
    [20.98, 20.98, 1],
    [3.02, 20.98, 16.9],
  ),
  like: [
    shape([7, 8.9, 1], [14, 1.159, 1], [16, 3.159, 1.4], [15, 8], [23.635, 8, 2], [20, 21, 2], [7, 21, 2]),
    line(3.6, [3.8, 10.8], [3.8, 19.2]),
  ],
  'news-outlined': [
    cut(
      newsCard,
      shape([4.5, 4.5, 2], [19.5, 4.5, 2], [19.5, 11.1], [4.5, 11.1]),
      shape([4.5, 12.6], [19.5, 12.6], [19.5, 19.5, 2], [4.5, 19.5, 2]),
    ),
    disc(7.7, 7.8, 2.3),
    line(1.5, [12, 7.8], [17.3, 7.8]),
  ],
  'news-filled': cut(
    newsCard,
    disc(7.7, 7.7, 2.4),
    line(1.6, [12.1, 7.7], [17.9, 7.7]),
    box(5.3, 11.7, 18.7, 18.7, 0.6),
  ),
  poll: join(cut(box(3, 3, 21, 11, 2.7), disc(7, 7, 2)), cut(box(3, 13, 16.5, 21, 2.7), disc(7, 17, 2))),
};

const bell = join(
  disc(12, 3.85, 1.6),
  shape(
    [6.2, 4.4, 5.8],
    [17.8, 4.4, 5.8],
    [17.8, 14.6],
    [19.59, 16.4, 0.7],
    [19.59, 18.3, 0.7],
    [4.41, 18.3, 0.7],
    [4.41, 16.4, 0.7],
    [6.2, 14.6],
  ),
);
const clapper = both(disc(12, 19.3, 2.45), box(8, 19.3, 16, 23));
const ringing = line(2, [3.13, 10], [3.13, 6.3, 8.8], [5.8, 3.63]);
const exclamation = join(line(2.2, [12, 9.9], [12, 13.4]), disc(12, 17.1, 1.3));
const face = join(ring(12, 12, 10.2, 2.3), disc(8.6, 9.4, 1.4), disc(15.4, 9.4, 1.4));

const notifications: Artwork = {
  notifications: join(bell, clapper),
  'notifications-active': join(bell, clapper, ringing, mirror(ringing)),
  'notifications-off': join(
    struck(move(bell, -0.5, 0), shape([4.714, 3.3], [20.7, 19.286], [19.286, 20.7], [3.3, 4.714]), 2),
    move(clapper, -0.5, 0),
  ),
  info: cut(disc(12, 12, 10), disc(12, 8.4, 1.35), line(2.2, [12, 13.2], [12, 15.9])),
  help: join(
    ring(12, 12, 10, 2),
    line(2, [9, 9.3], [9, 6.2, 3], [15, 6.2, 3], [15, 10.2, 1.6], [12, 11.8, 1.2], [12, 13]),
    disc(12, 16.8, 1.2),
  ),
  warning: cut(shape([12, 2.157, 0.843], [22.88, 21, 0.843], [1.12, 21, 0.843]), exclamation),
  error: cut(
    shape(
      [7.86, 2, 1],
      [16.14, 2, 1],
      [22, 7.86, 1],
      [22, 16.14, 1],
      [16.14, 22, 1],
      [7.86, 22, 1],
      [2, 16.14, 1],
      [2, 7.86, 1],
    ),
    move(exclamation, 0, -1.6),
  ),
  block: join(ring(12, 12, 10, 2), line(2, [5.6, 18.4], [18.4, 5.6])),
  lock: cut(
    join(box(4, 9, 20, 22.5, 2), line(2.2, [7.6, 11], [7.6, 2.6, 4.4], [16.4, 2.6, 4.4], [16.4, 11])),
    disc(12, 15.75, 2),
  ),
  'emoji-mood': join(
    face,
    shape([6.9, 13.4, 0.7], [17.1, 13.4, 0.7], [17.1, 18.4, 4.3, 5.1], [6.9, 18.4, 5.1, 4.3]),
  ),
  'emoji-satisfied': join(face, line(1.8, [7.8, 14.6], [12, 22.04, 4.4], [16.2, 14.6])),
};

const hands = line(2, [12, 7.6], [12, 12], [15.7, 15.7]);
const calendar = cut(
  join(box(3, 4, 21, 22, 2), line(2, [7, 3], [7, 6]), line(2, [17, 3], [17, 6])),
  shape([5, 10], [19, 10], [19, 20, 0.5], [5, 20, 0.5]),
);
const tick = (width: number) => line(width, [8, 12.3], [10.8, 15.1], [16.2, 9.7]);
const tooth = shape([9.476, 2, 0.7], [14.524, 2, 0.7], [15.7, 9], [8.3, 9]);
const cog = join(disc(12, 12, 7.2), ...[0, 60, 120, 180, 240, 300].map((degrees) => turn(tooth, degrees)));

const work: Artwork = {
  'time-outlined': join(ring(12, 12, 10.2, 2.3), hands),
  'time-filled': cut(disc(12, 12, 10), hands),
  today: join(calendar, disc(9, 14, 2.5)),
  'date-range': join(calendar, box(7, 12, 9, 14), box(11, 12, 13, 14), box(15, 12, 17, 14)),
  'tasks-outlined': [tick(1.5), evenOdd(ring(12, 12, 9, 1.5))],
  'tasks-filled': evenOdd(cut(disc(12, 12, 9), tick(2.2))),
  image: cut(
    box(3, 3, 21, 21, 2),
    shape([5.6, 18, 0.6], [8.7, 13.6, 0.5], [10.9, 16.3], [14.4, 11.8, 0.5], [18.6, 18, 0.6]),
  ),
  'add-photo': join(
    cut(
      shape(
        [1, 6, 2],
        [6, 6],
        [7.8, 4, 0.6],
        [13, 4],
        [13, 9],
        [16, 9],
        [16, 12],
        [21, 12],
        [21, 22, 2],
        [1, 22, 2],
      ),
      disc(11, 14, 4),
    ),
    line(2, [16, 6], [22, 6]),
    line(2, [19, 3], [19, 9]),
  ),
  'video-camera': join(box(2, 4, 18, 20, 2), shape([17, 11], [22, 6.8, 0.7], [22, 17.2, 0.7], [17, 13])),
  settings: cut(cog, disc(12, 12, 3.5)),
  'manage-accounts': [
    cut(shoulders(10.15, 13.3, 8, 5, 19.5, 0), disc(16.41, 14.9, 6.9)),
    disc(8.9, 7.3, 3.8),
    cut(move(resize(cog, 0.56), 4.41, 2.9), disc(16.41, 14.9, 2.3)),
  ],
  'admin-panel-settings': [
    cut(
      shape(
        [3, 5.6, 0.8],
        [10.5, 3.038, 0.8],
        [18, 5.6, 0.8],
        [18, 17.5, 7, 7.6],
        [10.5, 20.6],
        [3, 17.5, 7.6, 7],
      ),
      disc(15.4, 15.31, 7),
    ),
    cut(disc(15.4, 15.31, 5.6), disc(15.4, 13.4, 1.8), shoulders(15.4, 16.3, 3.5, 1.8, 18.4, 0.4)),
  ],
};

/** Every icon by its name: `check-circle` becomes the element `vorno-icon-check-circle`. */
export const artwork: Artwork = {
  ...arrows,
  ...actions,
  ...people,
  ...files,
  ...views,
  ...communication,
  ...notifications,
  ...work,
};

/** What is drawn in another way at 16 pixels, on the same grid. */
export const smallArtwork: Artwork = {
  folder: move(folder, 0, 1.222),
};
