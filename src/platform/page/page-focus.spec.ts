import { pageFocus$ } from './page-focus';

describe('pageFocus$', () => {
  it('follows the window and the document without repeating itself', () => {
    const visibility = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('visible');
    const values: boolean[] = [];
    const subscription = pageFocus$.subscribe((value) => values.push(value));

    window.dispatchEvent(new Event('blur'));
    visibility.mockReturnValue('hidden');
    document.dispatchEvent(new Event('visibilitychange'));
    expect(values).toEqual([true, false]);

    visibility.mockReturnValue('visible');
    document.dispatchEvent(new Event('visibilitychange'));
    window.dispatchEvent(new Event('focus'));
    expect(values).toEqual([true, false, true]);
    subscription.unsubscribe();
  });

  it('begins without it in a tab that opens in the background', () => {
    vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
    const values: boolean[] = [];
    pageFocus$.subscribe((value) => values.push(value)).unsubscribe();
    expect(values).toEqual([false]);
  });
});
