import { each, type Examples } from '../../kit-page/examples';
import theme from './light-theme.css?raw';
import measures from './measures.css?raw';

const tokens = (sheet: string, group: string) =>
  sheet.match(new RegExp(`--s-${group}[\\w-]*(?=:)`, 'g')) ?? [];

const samples = (names: string[], style: (name: string) => string) => `
  <div class="tokens">
    ${each(names, (name) => `<figure><div style="${style(name)}"></div><figcaption>${name.replace('--s-', '')}</figcaption></figure>`)}
  </div>`;

export const examples: Examples = {
  Colours: samples(tokens(theme, ''), (name) => `background: var(${name})`),
  Spaces: samples(
    tokens(measures, 'space'),
    (name) => `width: var(${name}); background: var(--s-surface-info-default)`,
  ),
  Corners: samples(
    tokens(measures, 'border-radius'),
    (name) => `border-radius: var(${name}); background: var(--s-surface-info-subdued)`,
  ),
  Shadows: samples(
    tokens(measures, 'shadow'),
    (name) => `box-shadow: var(${name}); background: var(--s-surface-default)`,
  ),
};
