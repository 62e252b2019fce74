import { beforeEach, expect, it, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { render } from '../../testing/render';

let provider: HTMLVornoToastProviderElement;
const shown = () => [...provider.shadowRoot!.querySelectorAll('vorno-toast')].map(({ content }) => content);

beforeEach(async () => {
  provider = await render('<vorno-toast-provider></vorno-toast-provider>');
});

it('shows each toast once, the newest last, until it is dismissed', async () => {
  vi.spyOn(Math, 'random').mockReturnValueOnce(0.1).mockReturnValueOnce(0.1).mockReturnValue(0.2);
  const added = await Promise.all([
    provider.toast({ content: 'first' }),
    provider.toast({ content: 'second' }),
    provider.toast({ content: 'third', toastId: 'x' }),
    provider.toast({ content: 'again', toastId: 'x' }),
  ]);
  expect(added.map((toast) => toast?.toastId)).toEqual(['1000', '2000', 'x', undefined]);
  await expect.poll(shown).toEqual(['first', 'second', 'third']);

  const second = provider.shadowRoot!.querySelectorAll('vorno-toast')[1]!;
  await second.componentOnReady();
  await userEvent.click(second.shadowRoot!.querySelector('button')!);
  await expect.poll(shown).toEqual(['first', 'third']);
  await provider.clearAll();
  await expect.poll(shown).toEqual([]);
});

it.each([
  [undefined, 5000, 5000],
  [3000, 10_000, 3000],
  [0, 5000, undefined],
])('with a duration of %s for all, one of %i takes %s', async (globalDuration, duration, expected) => {
  provider.globalDuration = globalDuration;
  expect((await provider.toast({ duration }))?.duration).toBe(expected);
});

it('takes away a toast whose id a plain script has given as a number', async () => {
  await provider.toast({ content: 'numbered', toastId: 7 as never });
  await expect.poll(shown).toEqual(['numbered']);
  await provider.dismiss(7 as never);
  await expect.poll(shown).toEqual([]);
});

it('lets a toast go by itself, also when it has been moved in the page', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  await provider.toast({ content: 'short', duration: 300 });
  await expect.poll(shown).toEqual(['short']);
  await provider.shadowRoot!.querySelector('vorno-toast')!.componentOnReady();
  document.body.append(provider);
  vi.advanceTimersByTime(300);
  vi.useRealTimers();
  await expect.poll(shown).toEqual([]);
});

it('shows toasts that float above a dialog that opens later, too, at the same place', async () => {
  provider.style.cssText = 'position: fixed; inset: auto 16px 16px';
  provider.insertAdjacentHTML('beforebegin', '<vorno-modal label="New post"></vorno-modal>');
  const modal = document.querySelector('vorno-modal')!;
  const onTop = () => document.elementFromPoint(innerWidth - 40, innerHeight - 40);
  await provider.toast({ content: 'Deleted' });
  await modal.open();
  await expect.poll(onTop).toBe(provider);
  expect(provider.getBoundingClientRect()).toMatchObject({
    left: 16,
    right: innerWidth - 16,
    bottom: innerHeight - 16,
  });
  await userEvent.click(
    provider.shadowRoot!.querySelector('vorno-toast')!.shadowRoot!.querySelector('button')!,
  );
  await expect.poll(shown).toEqual([]);
  expect(modal.shadowRoot!.querySelector('.modal-layer--closing')).toBeNull();

  await provider.toast({ content: 'Not saved' });
  await expect.poll(onTop).toBe(provider);
});
