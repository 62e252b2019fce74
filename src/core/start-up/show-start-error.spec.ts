import { tables } from '@kavo/translations/load-table';
import { showStartError } from './show-start-error';

describe('showStartError', () => {
  beforeEach(() => document.body.replaceChildren());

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

  it('tries again on the own origin whatever the path', async () => {
    const replace = vi.fn();
    vi.stubGlobal('location', {
      origin: 'https://acme.test',
      pathname: '//other.test/x',
      search: '?y',
      replace,
    });
    await showStartError();
    document.querySelector('button')?.click();
    expect(replace).toHaveBeenCalledWith('https://acme.test//other.test/x?y');
  });
});
