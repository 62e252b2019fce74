import { type Page } from '@playwright/test';

interface RecordedAction {
  type: string;
  at: number;
  [field: string]: unknown;
}

type RecordingWindow = Window & { recordedActions: RecordedAction[] };

/** Plants an inspection tool in the page that notes every action of the store; to be called before the page opens. */
export async function recordActions(page: Page): Promise<void> {
  await page.addInitScript(() => {
    const recorded: RecordedAction[] = [];
    const connection = {
      init: () => undefined,
      error: () => undefined,
      subscribe: () => () => undefined,
      send: (lifted: { action?: RecordedAction } | null) => {
        if (lifted?.action) {
          recorded.push({ ...lifted.action, at: performance.now() });
        }
      },
    };
    Object.assign(window, {
      recordedActions: recorded,
      __REDUX_DEVTOOLS_EXTENSION__: { connect: () => connection, send: () => undefined },
    });
  });
}

/** The actions since the last page load whose type begins so. */
export function actionsOf(page: Page, prefix: string): Promise<RecordedAction[]> {
  return page.evaluate(
    (start) =>
      (window as unknown as RecordingWindow).recordedActions.filter(({ type }) => type.startsWith(start)),
    prefix,
  );
}
