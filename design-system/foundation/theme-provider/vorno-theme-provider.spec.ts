import { afterEach, beforeEach, expect, it } from 'vitest';
import { cdp } from 'vitest/browser';
import { render } from '../../testing/render';
import { type TenantColors } from './tenant-colors';
import { type ThemeChangeEventData } from './theme-change-event-data';

const root = document.documentElement;
let changes: ThemeChangeEventData[];

const preferSystemTheme = (value: string) =>
  cdp().send('Emulation.setEmulatedMedia', { features: [{ name: 'prefers-color-scheme', value }] });

const record = (event: Event) => changes.push((event as CustomEvent<ThemeChangeEventData>).detail);

beforeEach(async () => {
  changes = [];
  localStorage.clear();
  document.addEventListener('themeChange', record);
  await preferSystemTheme('dark');
});

afterEach(() => document.removeEventListener('themeChange', record));

it('follows the operating system until the person prefers a theme, and until it leaves the page', async () => {
  const provider = await render<HTMLVornoThemeProviderElement>(
    '<vorno-theme-provider></vorno-theme-provider>',
  );
  expect(root.className).toBe('theme-dark');

  await preferSystemTheme('light');
  await expect.poll(() => root.className).toBe('theme-light');

  await provider.setPreferredTheme('dark');
  await provider.setPreferredTheme('dark');
  expect(root.className).toBe('theme-dark');
  expect(await provider.getPreferredTheme()).toBe('dark');

  await provider.resetPreferredTheme();
  expect(await provider.getActiveTheme()).toBe('light');
  // As another tab does.
  localStorage.setItem('vorno-preferred-theme', 'dark');
  expect(await provider.getActiveTheme()).toBe('light');

  provider.remove();
  const systemChange = new Promise((resolve) => {
    matchMedia('(prefers-color-scheme: dark)').addEventListener('change', resolve, { once: true });
  });
  await preferSystemTheme('dark');
  await systemChange;
  expect(root.className).toBe('theme-light');

  expect(changes).toEqual([
    { activeTheme: 'dark' },
    { activeTheme: 'light' },
    { activeTheme: 'dark', preferredTheme: 'dark' },
    { activeTheme: 'light' },
  ]);
});

it("lays a tenant's colours over those of the kit, and takes them away", async () => {
  const provider = await render<HTMLVornoThemeProviderElement>(
    '<vorno-theme-provider></vorno-theme-provider>',
  );
  provider.config = {
    tenantColors: {
      primary: 'rgba(21, 25, 47, 1)',
      primaryContrast: 'white',
      secondary: '#0026ff',
      secondaryContrast: 'unreadable',
      text: '',
    },
  };

  expect(
    Object.fromEntries([...root.style].map((name) => [name, root.style.getPropertyValue(name)])),
  ).toEqual({
    '--s-action-primary-default': 'rgba(21, 25, 47, 1)',
    '--s-action-primary-hovered': 'rgba(47, 49, 66, 1)',
    '--s-action-primary-pressed': 'rgba(63, 67, 90, 1)',
    '--s-text-on-action-primary': 'white',
    '--s-icon-on-action-primary': 'white',
    '--s-surface-highlight-default': '#0026ff',
    '--s-surface-highlight-hovered': 'rgba(36, 69, 255, 1)',
    '--s-surface-highlight-pressed': 'rgba(77, 103, 255, 1)',
    '--s-on-surface-highlight-default': 'rgba(36, 69, 255, 1)',
  });

  provider.config = { rootElement: provider, tenantColors: provider.config.tenantColors };
  expect(root.style).toHaveLength(0);
  expect(provider.style).toHaveLength(9);

  provider.config = {};
  expect(provider.style).toHaveLength(0);
});

it.each([
  ['light', '#7a1f5c', '#7a1f5c'],
  ['dark', '#7a1f5c', ''],
  ['dark', '#ffd166', '#ffd166'],
])("on a %s page, makes a tenant's text colour %s '%s'", async (theme, text, shown) => {
  const provider = await render<HTMLVornoThemeProviderElement>(
    '<vorno-theme-provider></vorno-theme-provider>',
  );
  provider.config = { tenantColors: { text } as TenantColors };
  await provider.setPreferredTheme(theme);
  expect(root.style.getPropertyValue('--s-text-highlight')).toBe(shown);
});
