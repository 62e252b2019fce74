import { HttpErrorResponse } from '@angular/common/http';

/** 0 for a request that got no answer or, without a token, was not even sent; -1 for a mistake of ours. */
export function statusOf(error: unknown): number {
  if (error instanceof HttpErrorResponse) {
    return error.status;
  }
  const text = error instanceof Error ? error.message : String(error);
  return text.startsWith('[Keycloak Service]') || (error as Partial<Error> | null)?.name === 'TimeoutError'
    ? 0
    : -1;
}

/** What was asked for does not exist, or does so no more. */
export const isGone = (error: unknown): boolean => [404, 410].includes(statusOf(error));

export const isForbidden = (error: unknown): boolean => statusOf(error) === 403;

/** Another try would end the same way. */
export function isRefused(error: unknown): boolean {
  const status = statusOf(error);
  return status >= 400 && status < 500 && status !== 401;
}
