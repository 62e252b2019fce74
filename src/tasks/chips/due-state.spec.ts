import { dueStateOf } from './due-state';

describe('when a task is due', () => {
  const now = new Date(2024, 2, 5, 14);

  it.each([
    { due: [2024, 2, 5], dueTime: null, state: 'today' },
    { due: [2024, 2, 5], dueTime: '14:01', state: 'today' },
    { due: [2024, 2, 5], dueTime: '14:00', state: 'late' },
    { due: [2024, 2, 4], dueTime: '18:00', state: 'late' },
    { due: [2024, 2, 3, 23], dueTime: null, state: 'late' },
    { due: [2024, 2, 6], dueTime: '08:00', state: undefined },
  ] as const)('is $state on $due at $dueTime', ({ due: [year, month, day, hour = 0], dueTime, state }) => {
    expect(dueStateOf(new Date(year, month, day, hour), dueTime, now)).toBe(state);
  });
});
