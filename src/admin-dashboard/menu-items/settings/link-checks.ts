import { type AbstractControl, type ValidationErrors, type ValidatorFn } from '@angular/forms';
import { completeLink, isProhibitedLink } from '@kavo/platform/addresses/written-link';
import { EMAIL_REGEX, URL_REGEX } from '@kavo/platform/text/address-patterns';
import { catchError, map, type Observable, of, switchMap, timeout, timer } from 'rxjs';
import { fromFetch } from 'rxjs/fetch';

/** In milliseconds: somebody may still change the link, and how long its server may take. */
const [PAUSE, PATIENCE] = [500, 1500];

/** Web addresses may hold an "@", too, but in their path or query. */
export function isMailAddress(link: string): boolean {
  return /^mailto:/i.test(link) || (!/:\/\/|[/?].*@/.test(link) && EMAIL_REGEX.test(link));
}

export const noScriptValidator: ValidatorFn = ({ value }) =>
  isProhibitedLink(value as string) ? { script: true } : null;

const CALL = /^(tel|sms):.*\d/i;
/** A host in the company's own network may have no dot. */
const WHOLE_ADDRESS = /^https?:\/\/\w/i;

const patternValidator = ({ value }: AbstractControl<string>) =>
  [EMAIL_REGEX, URL_REGEX, CALL, WHOLE_ADDRESS].some((pattern) => pattern.test(value))
    ? null
    : { pattern: true };

/**
 * Whether it looks like an address, and whether anything answers there; what it answers, no browser would tell. Every
 * verdict takes its time: whoever leaves the field by a click has clicked before the page says anything.
 */
export function urlIsReachableValidator(
  link: AbstractControl<string>,
): Observable<ValidationErrors | null> | Promise<ValidationErrors | null> {
  const fault = patternValidator(link);
  if (!fault && (isMailAddress(link.value) || CALL.test(link.value))) {
    return Promise.resolve(null);
  }
  const address = completeLink(link.value);
  return timer(PAUSE).pipe(
    switchMap(() => {
      if (fault || /^http:/i.test(address)) {
        return of(fault ?? { httpUrl: true });
      }
      return fromFetch(address, { method: 'HEAD', mode: 'no-cors' }).pipe(
        timeout(PATIENCE),
        map(() => null),
        catchError(() => of({ urlNotReachable: true })),
      );
    }),
  );
}
