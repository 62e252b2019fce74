import { type User } from '@kavo/model/users/user';
import { type ChipConfig } from './chip-config';
import { ChipStylingPipe } from './chip-styling.pipe';

describe('chipStyling', () => {
  it.each<[Partial<ChipConfig>, string]>([
    [{}, 'disable-hover-focus'],
    [{ fillColor: 'red' as 'black', borderColor: 'gray-200' }, 'border-gray-200 disable-hover-focus'],
    [
      {
        ...{ iconColor: 'black', textColor: 'white', borderColor: 'transparent', fillColor: 'success' },
        ...{ matIcon: 'event', user: {} as User, callback: () => undefined },
      },
      'bg-success border-transparent text-white icon-black chip--kavo-hover chip-p-l-avatar chip-p-l-icon',
    ],
  ])('%o', (config, classes) => {
    expect(new ChipStylingPipe().transform({ text: 'Due', ...config })).toBe(classes);
  });
});
