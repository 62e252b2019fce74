import { holdPage } from '@kavo/core/navigation/hold-page';

const underWay = new Set<Promise<unknown>>();

/** Until it has ended, well or badly, the browser asks before it leaves the page. */
export function keepSaving(save: Promise<unknown>): void {
  const letGo = holdPage();
  const end = save
    // Told by whoever has started it.
    .catch(() => undefined)
    .then(() => {
      underWay.delete(end);
      letGo();
    });
  underWay.add(end);
}

/** Lists wait for it: those that are asked for earlier lack what has just been changed. */
export async function allSaved(): Promise<void> {
  while (underWay.size > 0) {
    await Promise.all(underWay);
  }
}
