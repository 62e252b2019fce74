import { Injectable } from '@angular/core';
import { type PreloadingStrategy, type Route } from '@angular/router';
import { whenIdle } from '@kavo/platform/page/when-idle';
import { catchError, EMPTY, from, switchMap, type Observable } from 'rxjs';

/** Fetches the code of the other areas, but not before the first screen stands. */
@Injectable({ providedIn: 'root' })
export class IdlePreloading implements PreloadingStrategy {
  preload(route: Route, load: () => Observable<unknown>): Observable<unknown> {
    if (route.canMatch) {
      // Not everybody may go there.
      return EMPTY;
    }
    return from(whenIdle()).pipe(
      switchMap(load),
      // Whoever opens the area asks for it again. Until then nobody must notice, least of all by a reload.
      catchError(() => EMPTY),
    );
  }
}
