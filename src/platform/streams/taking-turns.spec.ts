import { Subject } from 'rxjs';
import { takingTurns } from './taking-turns';

it('so many streams run at a time, and whoever leaves or ends makes room for the next', () => {
  const inTurn = takingTurns<void>(2);
  const sources = Array.from({ length: 6 }, () => new Subject<void>());
  const subscriptions = sources.map((source) => source.pipe(inTurn).subscribe({ error: () => undefined }));
  const running = () => sources.flatMap(({ observed }, index) => (observed ? index : []));

  expect(running()).toEqual([0, 1]);
  subscriptions[2]?.unsubscribe();
  sources[0]?.complete();
  expect(running()).toEqual([1, 3]);
  sources[1]?.error('lost');
  subscriptions[3]?.unsubscribe();
  expect(running()).toEqual([4, 5]);
});
