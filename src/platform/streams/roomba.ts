import { type Subject, Subscription } from 'rxjs';

type Litter = Subscription | Pick<Subject<unknown>, 'closed' | 'complete'>;

/** Collects the subscriptions and subjects of a screen, which empties it when it closes. */
export class Roomba {
  private readonly litter: Litter[] = [];

  track<Item extends Litter>(item: Item): Item {
    this.litter.push(item);
    return item;
  }

  set suck(item: Litter) {
    this.track(item);
  }

  vacuum(): void {
    for (const item of this.litter.splice(0)) {
      if (item instanceof Subscription) {
        item.unsubscribe();
      } else if (!item.closed) {
        item.complete();
      }
    }
  }
}
