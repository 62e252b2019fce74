import { Injectable } from '@angular/core';
import { type SrcSetKey } from '@kavo/model/attachments/src-set';

/** From this width of the window on, a picture that fills it is fetched in this size: one step wider. */
const steps: [minWidth: number, key: SrcSetKey][] = [
  [1440, 'x1920'],
  [1280, 'x1440'],
];

@Injectable({ providedIn: 'root' })
export class FileOptimizerService {
  optimalFileOption(): SrcSetKey {
    // Phones get no smaller one: there people enlarge a picture to read what is in it.
    return steps.find(([minWidth]) => matchMedia(`(min-width: ${minWidth}px)`).matches)?.[1] ?? 'x1280';
  }
}
