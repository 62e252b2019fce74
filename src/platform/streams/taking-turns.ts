import { type MonoTypeOperatorFunction, Observable } from 'rxjs';

/** Streams that share such an operator run so many at a time, in their order. Whoever leaves one gives its turn to the next. */
export function takingTurns<T>(atOnce: number): MonoTypeOperatorFunction<T> {
  const waiting = new Set<() => void>();
  let running = 0;
  const goOn = () => {
    const [next] = waiting;
    if (next && running < atOnce) {
      waiting.delete(next);
      next();
    }
  };
  return (source) =>
    new Observable((subscriber) => {
      const begin = () => {
        running++;
        subscriber.add(() => {
          running--;
          goOn();
        });
        source.subscribe(subscriber);
      };
      waiting.add(begin);
      subscriber.add(() => waiting.delete(begin));
      goOn();
    });
}
