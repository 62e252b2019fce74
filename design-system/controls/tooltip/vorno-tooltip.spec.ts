import { expect, it } from 'vitest';
import { userEvent } from 'vitest/browser';
import { render } from '../../testing/render';

const bubbleOf = (tooltip: Element) => tooltip.shadowRoot!.querySelector<HTMLElement>('.tooltip__bubble');

it('shows by keys at once, by a resting pointer after a while, and not to one that passes', async () => {
  const tooltip = await render(
    '<vorno-tooltip content="Opens at <b>six</b><script>1</script>" style="margin: 100px">Gate 4</vorno-tooltip>',
  );
  await userEvent.tab();
  await expect.poll(() => bubbleOf(tooltip)?.querySelector('span')?.innerHTML).toBe('Opens at <b>six</b>');
  const { bottom } = bubbleOf(tooltip)!.getBoundingClientRect();
  await expect.poll(() => bubbleOf(tooltip)!.getBoundingClientRect().bottom).toBeLessThan(100);
  expect(bottom).toBeGreaterThan(0);
  await userEvent.keyboard('{Escape}');
  await expect.poll(() => bubbleOf(tooltip)).toBeNull();

  tooltip.dispatchEvent(new PointerEvent('pointerenter'));
  tooltip.dispatchEvent(new PointerEvent('pointerleave'));
  await new Promise((resolve) => setTimeout(resolve, 350));
  expect(bubbleOf(tooltip)).toBeNull();
  tooltip.dispatchEvent(new PointerEvent('pointerenter'));
  await expect.poll(() => bubbleOf(tooltip)).not.toBeNull();

  // A finger that taps leaves at once.
  tooltip.dispatchEvent(new PointerEvent('pointerleave', { pointerType: 'touch' }));
  expect(bubbleOf(tooltip)).not.toBeNull();
});

it('goes alone by Escape, and leaves the dialog around it open', async () => {
  const dialog = await render<HTMLDialogElement>(
    '<dialog><vorno-tooltip content="Opens at six">Gate 4</vorno-tooltip></dialog>',
  );
  dialog.showModal();
  const tooltip = dialog.querySelector('vorno-tooltip')!;
  tooltip.shadowRoot!.querySelector<HTMLElement>('[tabindex]')!.focus();
  await expect.poll(() => bubbleOf(tooltip)).not.toBeNull();
  await userEvent.keyboard('{Escape}');
  await expect.poll(() => bubbleOf(tooltip)).toBeNull();
  expect(dialog.open).toBe(true);
  await userEvent.keyboard('{Escape}');
  await expect.poll(() => dialog.open).toBe(false);
});
