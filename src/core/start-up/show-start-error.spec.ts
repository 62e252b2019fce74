import { tables } from '@kavo/translations/load-table';
import { showStartError } from './show-start-error';

describe('showStartError', () => {
  it('says something readable also when no texts can be fetched', async () => {
    vi.spyOn(console, 'warn').mockReturnValue();
    vi.spyOn(tables, 'en').mockRejectedValue(new TypeError('Failed to fetch'));
    await showStartError();
    const texts = Array.from(
      document.querySelector('[role=alert]')?.children ?? [],
      (each) => each.textContent,
    );
    expect(texts).toEqual(['Something went wrong, please try again', 'Try again']);
  });
});
