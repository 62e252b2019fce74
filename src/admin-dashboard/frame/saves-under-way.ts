import { holdPage } from '@kavo/core/navigation/hold-page';

const underWay = new Set<Promise<unknown>>();

/** Until it has ended, which it does in any case, the browser asks before it leaves the page. */
export function keepSaving(save: Promise<unknown>): void {
  const letGo = holdPage();
  underWay.add(save);
  void save.then(() => {
    underWay.delete(save);
    letGo();
  });
}

/** Lists wait for it: those that are asked for earlier lack what has just been changed. */
export async function allSaved(): Promise<void> {
  while (underWay.size > 0) {
    await Promise.all(underWay);
  }
}
