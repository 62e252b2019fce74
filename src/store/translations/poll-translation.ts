import { type HttpResponse } from '@angular/common/http';
import { type TranslationDTO } from '@kavo/core-api/translation.dto';
import { defer, type Observable, of, switchMap, throwError, timer } from 'rxjs';

const PERIOD = 1500;
const PATIENCE = 120_000;

/** Asks until the translation is there. Fails when the server cannot translate, or not within two minutes. */
export function pollTranslation<Answer extends TranslationDTO>(
  ask: () => Observable<HttpResponse<Answer>>,
  end = Date.now() + PATIENCE,
): Observable<Answer> {
  return defer(ask).pipe(
    switchMap((response) => {
      if (isPending(response) && Date.now() < end) {
        return timer(PERIOD).pipe(switchMap(() => pollTranslation(ask, end)));
      }
      return response.body?.translation_status === 'SUCCESS'
        ? of(response.body)
        : throwError(() => new Error('There is no translation'));
    }),
  );
}

/** An answer of the status 202 may come without a body. */
function isPending({ status, body }: HttpResponse<TranslationDTO>): boolean {
  return body ? body.translation_status === 'PENDING' : status === 202;
}
