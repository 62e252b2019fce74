import { type AbstractControl, type ValidationErrors, type ValidatorFn } from '@angular/forms';
import { completeLink, isProhibitedLink } from '@kavo/platform/addresses/written-link';
import { EMAIL_REGEX, URL_REGEX } from '@kavo/platform/text/address-patterns';
import { catchError, map, type Observable, of, switchMap, timeout, timer } from 'rxjs';
import { fromFetch } from 'rxjs/fetch';

/** In milliseconds: somebody may still change the link, and how long its server may take. */
const [PAUSE, PATIENCE] = [500, 1500];

/** Web addresses may hold an "@", too, but in their path or query. */
export function isMailAddress(link: string): boolean {
  return !/:\/\/|[/?].*@/.test(link) && EMAIL_REGEX.test(link);
}

export const noScriptValidator: ValidatorFn = ({ value }) =>
  isProhibitedLink(value as string) ? { script: true } : null;

export const patternValidator: ValidatorFn = ({ value }) =>
  EMAIL_REGEX.test(value as string) || URL_REGEX.test(value as string) ? null : { pattern: true };

/** Whether anything answers there; what it answers, no browser would tell. */
export function urlIsReachableValidator({
  value,
}: AbstractControl<string>): Observable<ValidationErrors | null> | Promise<ValidationErrors | null> {
  const address = completeLink(value);
  if (isMailAddress(value)) {
    return Promise.resolve(null);
  }
  if (/^http:/i.test(address)) {
    return Promise.resolve({ httpUrl: true });
  }
  return timer(PAUSE).pipe(
    switchMap(() => fromFetch(address, { method: 'HEAD', mode: 'no-cors' }).pipe(timeout(PATIENCE))),
    map(() => null),
    catchError(() => of({ urlNotReachable: true })),
  );
}
