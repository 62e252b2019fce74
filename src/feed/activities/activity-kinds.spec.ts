import { type ActivityGroupRow } from '@kavo/store/activities/activities.facade';
import { knownRows } from './activity-kinds';

it('what only a newer release knows is left out, with a header that stands above nothing else', () => {
  const header = (id: string) => [{ id, header: id }];
  const row = (activityType?: string) => [{ id: '1', activityType }];
  const rows = [
    header('new'),
    row('event_invited'),
    header('today'),
    row(),
    row('post_liked'),
    header('week'),
    row(),
  ];
  expect(knownRows(rows as ActivityGroupRow[])).toEqual([header('today'), row('post_liked')]);
});
