import { Injectable, type Type } from '@angular/core';

/** Every area has a menu panel of its own, which goes on where the last one was left. */
@Injectable({ providedIn: 'root' })
export class MenuPanelPlaceService {
  /** What the panel shows, once its code is there. */
  cards?: Type<unknown>;
  scrollTop = 0;
  /** Which of the cards has the focus; -1 for none. */
  focusedCard = -1;
}
