import { contrast, readColor, shade, type Shade } from './color';

/** The colours of a tenant, as CSS names or as RGB or HSL notations. */
export interface TenantColors {
  /** Of actions. */
  primary: string;
  primaryContrast: string;
  /** Of highlighted surfaces. */
  secondary: string;
  secondaryContrast: string;
  /** Of links and highlighted texts. */
  text: string;
}

const VARIABLES: [name: string, color: keyof TenantColors, shade?: Shade][] = [
  ['--s-action-primary-default', 'primary'],
  ['--s-action-primary-hovered', 'primary', { saturation: -0.21, lightness: 0.09 }],
  ['--s-action-primary-pressed', 'primary', { saturation: -0.2, lightness: 0.17 }],
  ['--s-text-on-action-primary', 'primaryContrast'],
  ['--s-icon-on-action-primary', 'primaryContrast'],
  ['--s-surface-highlight-default', 'secondary'],
  ['--s-surface-highlight-hovered', 'secondary', { lightness: 0.07 }],
  ['--s-surface-highlight-pressed', 'secondary', { lightness: 0.15 }],
  ['--s-on-surface-highlight-default', 'secondary', { lightness: 0.07 }],
  ['--s-text-on-surface-highlight', 'secondaryContrast'],
  ['--s-icon-on-surface-highlight', 'secondaryContrast'],
  ['--s-text-highlight', 'text'],
  ['--s-interactive-primary-default', 'text'],
  ['--s-interactive-primary-hovered', 'text', { saturation: -0.34, lightness: 0.1 }],
  ['--s-interactive-primary-pressed', 'text', { saturation: -0.48, lightness: 0.2 }],
];

/** What text needs to be read. */
const LEAST_CONTRAST = 4.5;

/**
 * Lays a tenant's colours over those of the style sheet. A colour that is missing or unreadable is left to it, and so is a
 * text colour that gets lost on a dark page.
 */
export function applyTenantColors(
  root: HTMLElement,
  colors: Partial<TenantColors> = {},
  isDark = false,
): void {
  const shown = isDark && isTextLost(root, colors.text) ? { ...colors, text: undefined } : colors;
  for (const [name, source, step] of VARIABLES) {
    const text = shown[source];
    const color = text && readColor(text);
    root.style.setProperty(name, color ? (step ? shade(color, step) : text) : null);
  }
}

function isTextLost(root: HTMLElement, text = ''): boolean {
  const color = readColor(text);
  const background = readColor(getComputedStyle(root).getPropertyValue('--s-background-default'));
  return !!color && !!background && contrast(color, background) < LEAST_CONTRAST;
}
