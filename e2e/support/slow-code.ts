import { type Page } from '@playwright/test';

/** Keeps back the part of the app's code that holds these words. Gives what lets it through. */
export async function holdCode(page: Page, words: string): Promise<() => void> {
  let release: () => void = () => undefined;
  const isReleased = new Promise<void>((resolve) => (release = resolve));
  await page.route('**/*.js', async (route) => {
    const response = await route.fetch();
    const code = await response.text();
    await (code.includes(words) && isReleased);
    await route.fulfill({ response, body: code });
  });
  return release;
}
