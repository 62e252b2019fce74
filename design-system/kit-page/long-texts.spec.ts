import { afterEach, expect, it } from 'vitest';
import { page } from 'vitest/browser';
import { render } from '../testing/render';

const root = document.documentElement;

afterEach(() => root.style.removeProperty('font-size'));

it.each([
  ['<vorno-toast content="Saved" dismiss-label="Benachrichtigungseinstellungen öffnen"></vorno-toast>', 200],
  ['<vorno-pagination variant="advanced" page="1234" pages="2000"></vorno-pagination>', 200],
  ['<vorno-heading text="Arbeitsunfähigkeitsbescheinigungen"></vorno-heading>', 200],
  ['<vorno-avatar label="Arbeitsunfähigkeitsbescheinigungen" show-label></vorno-avatar>', 200],
  ['<vorno-empty-state heading="Arbeitsunfähigkeitsbescheinigungen"></vorno-empty-state>', 100],
  [
    `<vorno-app-bar>
      <vorno-heading slot="heading" text="Evacuation plan of halls 2 and 3" truncate></vorno-heading>
      <vorno-button label="Send" slot="right-controls"></vorno-button>
    </vorno-app-bar>`,
    100,
  ],
])('%s fits into a phone, with text at %i per cent', async (markup, textSize) => {
  await page.viewport(320, 600);
  root.style.fontSize = `${textSize}%`;
  const element = await render(markup);
  expect([element.scrollWidth, root.scrollWidth]).toEqual([element.clientWidth, 320]);
});

it('a text shows the whole of a long address on a phone', async () => {
  await page.viewport(320, 600);
  const element = await render('<vorno-text>annemarie.schmidtbauer.hoehenberger@example.com</vorno-text>');
  const text = element.querySelector('p')!;
  expect(text.scrollWidth).toBe(text.clientWidth);
});

it.each([
  '<vorno-resource-list-item label="Front desk" meta="Yesterday"><vorno-avatar slot="media"></vorno-avatar></vorno-resource-list-item>',
  '<vorno-resource-list-item label="Front desk" selectable><vorno-avatar slot="media"></vorno-avatar></vorno-resource-list-item>',
])('%s leaves its name a good part of a phone, with text at 200 per cent', async (markup) => {
  await page.viewport(320, 600);
  root.style.fontSize = '200%';
  const item = await render(markup);
  expect(item.shadowRoot!.querySelector('#label')!.clientWidth).toBeGreaterThan(100);
});
