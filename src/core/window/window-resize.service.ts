import { Injectable } from '@angular/core';
import { debounceTime, fromEvent, merge, share } from 'rxjs';

@Injectable({ providedIn: 'root' })
export class WindowResizeService {
  /** Once for each change of the window's size, when it has ended. */
  readonly resize$ = merge(fromEvent(window, 'resize'), fromEvent(window, 'orientationchange')).pipe(
    debounceTime(250),
    share(),
  );
}
