import { isFirstTime } from './is-first-time';

/** Reloads the page, but never twice for the same thing. Answers whether the page is reloading. */
export function reloadOnce(reason: string, subject: string): boolean {
  const isReloading = isFirstTime('reloaded', `${reason} ${subject}`);
  if (isReloading) {
    location.reload();
  }
  return isReloading;
}
