import { expect, test as base, type Page } from '@playwright/test';
import { type Command } from '../../tenant-server/control/control';
import { sendCommands } from '../../tenant-server/control/send-commands';
import { startTenantServer } from '../../tenant-server/tenant-server';

/** The demo company's server, one for each worker, as it was at its start for each test. */
export interface Tenant {
  url: string;
  control: (...commands: Command[]) => Promise<void>;
}

/** The build that has the page with every widget; a test of widgets names it as its `clientFolder`. */
export const WIDGETS_BUILD = 'dist/widgets/browser';

interface WorkerFixtures {
  clientFolder: string | undefined;
  tenantServer: Tenant;
}

export const test = base.extend<{ tenant: Tenant }, WorkerFixtures>({
  clientFolder: [process.env['CLIENT_FOLDER'], { scope: 'worker', option: true }],

  browser: [
    async ({ browser }, use) => {
      const newContext = browser.newContext.bind(browser);
      browser.newContext = async (options) => {
        const context = await newContext(options);
        await context.addInitScript(clickAtHumanPace);
        return context;
      };
      await use(browser);
    },
    { scope: 'worker' },
  ],

  tenantServer: [
    async ({ clientFolder }, use) => {
      const server = await startTenantServer({ control: true, clientFolder });
      await use({
        url: server.url,
        control: (...commands) => sendCommands(server.url, ...commands),
      });
      await server.close();
    },
    { scope: 'worker' },
  ],

  tenant: [
    async ({ browser, tenantServer }, use) => {
      await tenantServer.control({ reset: true });
      await use(tenantServer);
      // Pages that stay open would go on, and change what the next test finds.
      await Promise.all(browser.contexts().map((context) => context.close()));
    },
    { auto: true },
  ],

  /** Nothing of the app may need what its content security policy forbids. */
  page: async ({ page }, use) => {
    const refused: string[] = [];
    page.on('console', (message) => {
      if (message.text().includes('Content Security Policy')) {
        refused.push(message.text());
      }
    });
    await use(page);
    // The app may still be loading what a test answers itself.
    await page.unrouteAll({ behavior: 'ignoreErrors' });
    expect(refused).toEqual([]);
  },

  baseURL: async ({ tenantServer }, use) => use(tenantServer.url),
});

export { expect };

/**
 * Tests press one button after the other in the same place within milliseconds, which the app takes for a double click. For it,
 * a second lies between any two clicks that are none.
 */
function clickAtHumanPace(): void {
  let seconds = 0;
  const setTime = (click: MouseEvent) => {
    // A script means the very moment.
    if (click.detail === 0) {
      return;
    }
    seconds += click.detail === 1 ? 1 : 0;
    Object.defineProperty(click, 'timeStamp', { value: seconds * 1000 });
  };
  addEventListener('click', setTime, { capture: true });
}

/** Opens an address as somebody who is not signed in yet, and signs in there. */
export async function signIn(page: Page, userName: string, path = '/'): Promise<void> {
  await page.goto(path);
  await signInHere(page, userName);
}

/** Fills in the login that the page shows. */
export async function signInHere(page: Page, userName: string): Promise<void> {
  await page.getByLabel('Username').fill(userName);
  await page.getByLabel('Password').fill('demo');
  await page.getByRole('button').click();
  await expect(page.getByRole('main')).toBeVisible();
}

/** Where people find their settings, and the way out. */
export async function openAccount(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Your account settings' }).click();
  await expect(page.getByRole('heading', { name: 'Settings' })).toBeVisible();
}

export async function signOut(page: Page): Promise<void> {
  await openAccount(page);
  await page.getByRole('button', { name: 'Logout' }).click();
}
