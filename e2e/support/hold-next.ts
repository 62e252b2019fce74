import { type Page, type Route } from '@playwright/test';

/** The next request to such an address, which waits there for its answer. */
export const holdNext = (page: Page, address: string | RegExp): Promise<Route> =>
  new Promise((resolve) => void page.route(address, resolve, { times: 1 }));
