import { serverAppVersion } from '@kavo/platform/environment/cookies';
import { endpoints } from '@kavo/platform/environment/endpoints';
import { fetchNoCache } from '@kavo/platform/requests/fetch-no-cache';
import { reloadOnce } from './reload-once';

/** How loaders and browsers say that a piece of code could not be fetched, as after a new release. */
const MISSING_CODE =
  /Loading chunk \d+ failed|Failed to fetch dynamically imported module|error loading dynamically imported module|Importing a module script failed/;

export function isMissingCode(error: unknown): error is Error {
  return error instanceof Error && MISSING_CODE.test(error.message);
}

/**
 * Leaves for the current code, or for the maintenance page. Answers whether the page is on its way; for the same missing
 * piece of the same version that helps only once.
 */
export async function fetchCodeAnew(missing: string): Promise<boolean> {
  try {
    const { status } = await fetchNoCache(location.href);
    if (status === 503) {
      location.replace(endpoints.pages.maintenance);
      return true;
    }
    return status < 400 && reloadOnce('missing code', `${serverAppVersion} ${missing}`);
  } catch (error) {
    console.error(`Could not fetch ${location.href}`, error);
    return false;
  }
}
