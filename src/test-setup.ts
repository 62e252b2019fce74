// jsdom has no database and no media queries, and our code looks for both while it loads.
import 'fake-indexeddb/auto';

window.matchMedia ??= (media) =>
  Object.assign(new EventTarget(), { media, matches: false }) as unknown as MediaQueryList;
