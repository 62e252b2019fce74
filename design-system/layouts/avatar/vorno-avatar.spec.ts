import { expect, it } from 'vitest';
import { userEvent } from 'vitest/browser';
import { picture } from '../../kit-page/examples';
import { render } from '../../testing/render';

const shown = (avatar: Element) => avatar.shadowRoot!.querySelector('.avatar > :first-child')!;

it('shows a picture, or else initials, or else an icon, and tries another picture', async () => {
  const avatar = await render<HTMLVornoAvatarElement>(
    '<vorno-avatar src="missing.png" initials="AB" icon="<vorno-icon-groups></vorno-icon-groups>"></vorno-avatar>',
  );
  await expect.poll(() => shown(avatar).textContent).toBe('AB');
  avatar.initials = '';
  await expect.poll(() => shown(avatar).querySelector('vorno-icon-groups')).not.toBeNull();
  avatar.icon = '';
  await expect.poll(() => shown(avatar).querySelector('vorno-icon-person')).not.toBeNull();
  avatar.src = picture(40, 40);
  await expect.poll(() => shown(avatar).localName).toBe('img');
});

it('is clicked once by each key when it is interactive', async () => {
  const avatar = await render<HTMLVornoAvatarElement>(
    '<vorno-avatar interactive label="Ada"></vorno-avatar>',
  );
  let clicks = 0;
  avatar.addEventListener('click', () => clicks++);
  avatar.focus();
  await userEvent.keyboard('{Enter}');
  await userEvent.keyboard(' ');
  expect(clicks).toBe(2);
});

it('gives every badge the size that fits it, also one that changes', async () => {
  const avatar = await render<HTMLVornoAvatarElement>(
    '<vorno-avatar badge="<vorno-badge label=3></vorno-badge>" label="Ada"></vorno-avatar>',
  );
  const badge = () => avatar.shadowRoot!.querySelector('vorno-badge');
  await expect.poll(() => badge()?.size).toBe('m');
  avatar.badge = '<vorno-badge label=4></vorno-badge>';
  await expect.poll(() => badge()?.label).toBe('4');
  expect(badge()?.size).toBe('m');
});

it('shows the whole count of a group', async () => {
  const group = await render(
    '<vorno-avatar-group badge="<vorno-badge label=128></vorno-badge>"><vorno-avatar></vorno-avatar></vorno-avatar-group>',
  );
  const label = () =>
    group.shadowRoot!.querySelector('vorno-badge')?.shadowRoot?.querySelector('.badge__label');
  await expect.poll(() => label()?.textContent).toBe('128');
  expect(label()!.scrollWidth).toBeLessThanOrEqual(label()!.clientWidth);
});
