import { effect, inject } from '@angular/core';
import { TextService } from '@kavo/translations/text.service';
import { Announcer } from '../../feedback/announcer';

/** In milliseconds: nobody is told of what was found for half a word. */
const TYPING_PAUSE = 1000;

/** Tells once for each search how much was found, to those who can't see it. While it goes on, there is no count. */
export function tellResults(term: () => string | null, count: () => number | undefined): void {
  const texts = inject(TextService);
  const announcer = inject(Announcer);
  let toldTerm: string | null = '';
  effect((onCleanup) => {
    const [searched, found] = [term(), count()];
    if (searched !== toldTerm) {
      toldTerm = '';
    }
    if (searched && found !== undefined && !toldTerm) {
      const pause = setTimeout(() => {
        toldTerm = searched;
        announcer.tell(texts.get('SPOKEN.found', { count: found }));
      }, TYPING_PAUSE);
      onCleanup(() => clearTimeout(pause));
    }
  });
}
