import { type TaskDetailStatus } from './task';
import { writeStanding } from './task-standing';

it.each<[string, TaskDetailStatus[] | undefined]>([
  ['0 / 0', undefined],
  ['0 / 0', []],
  ['3 / 5', [{ status: 'finished', count: 3 }, { status: 'open', count: 2 }, { count: 7 }]],
  [
    '0 / 1.204',
    [
      { status: 'new', count: 4 },
      { status: 'open', count: 1200 },
    ],
  ],
])('writes "%s" for the recipients %j', (text, detailStatus) => {
  vi.spyOn(navigator, 'languages', 'get').mockReturnValue(['de-AT']);
  expect(writeStanding({ detailStatus })).toBe(text);
});
