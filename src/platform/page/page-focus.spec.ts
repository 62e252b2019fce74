import { pageFocus$ } from './page-focus';

const targets = { focus: window, blur: window, visibilitychange: document };

describe('pageFocus$', () => {
  const visibility = () => vi.spyOn(document, 'visibilityState', 'get');

  function tell(event: keyof typeof targets, state: DocumentVisibilityState): void {
    visibility().mockReturnValue(state);
    targets[event].dispatchEvent(new Event(event));
  }

  it('is true once a page is back in view, whether it had the focus before or gets it then', () => {
    visibility().mockReturnValue('visible');
    const values: boolean[] = [];
    const subscription = pageFocus$.subscribe((value) => values.push(value));
    tell('blur', 'visible');
    tell('visibilitychange', 'hidden');
    tell('focus', 'hidden');
    expect(values).toEqual([true, false]);
    tell('visibilitychange', 'visible');
    expect(values).toEqual([true, false, true]);

    tell('visibilitychange', 'hidden');
    tell('visibilitychange', 'visible');
    tell('focus', 'visible');
    expect(values).toEqual([true, false, true, false, true]);
    subscription.unsubscribe();
  });

  it('begins without it in a tab that opens in the background', () => {
    visibility().mockReturnValue('hidden');
    const values: boolean[] = [];
    pageFocus$.subscribe((value) => values.push(value)).unsubscribe();
    expect(values).toEqual([false]);
  });
});
