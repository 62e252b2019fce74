/**
 * What the styles of several elements have in common. A style sheet takes one over by `@shared focus-ring;` inside a
 * rule. Colours under the pointer stand in `@media (hover: hover)`, or they would stay after a touch.
 */
export const sharedStyles = {
  'focus-ring': 'outline: var(--s-space-2) solid var(--s-focus-default); outline-offset: var(--s-space-2);',
  /** Close around a drawn mark whose native field has the focus. */
  'choice-ring':
    'box-shadow: 0 0 0 0.0625rem var(--s-background-default), 0 0 0 0.1875rem var(--s-focus-default);',
  /** One line that ends in "…". */
  'cut-text': 'overflow: hidden; text-overflow: ellipsis; white-space: nowrap;',
  /** For a text that has a direction of its own: it begins where those around it do, beside its icon. */
  'page-aligned': 'text-align: -webkit-match-parent; text-align: match-parent;',
  /** For `calc()` in what moves or is cast sideways: left is where one begins to read, or else right. */
  'reading-direction': '--forward: 1; &:dir(rtl) { --forward: -1; }',
  /** The type of form controls. */
  'control-type':
    'font-family: inherit; font-size: var(--s-font-size-base); line-height: var(--s-line-height-base);',
  /** Contrast themes take backgrounds and shadows away; for use in `@media (forced-colors: active)`. */
  'forced-edge': 'border: 1px solid;',
  /** The colour of success as text on its own subdued surface, where it alone is too pale. */
  'success-on-subdued': 'color: color-mix(in srgb, var(--s-text-success), var(--s-text-default) 25%);',
  /**
   * For the surface of an overlay: what lies on it takes it for its background. In the dark, neutral buttons, fields and
   * skeletons would have its very colour, and critical text would be too pale.
   */
  'overlay-colors': `
    --s-background-default: var(--s-surface-overlay-default);
    --s-background-hovered: var(--s-surface-overlay-hovered);
    --s-background-pressed: var(--s-surface-overlay-pressed);
    --s-action-neutral-default: color-mix(in srgb, var(--s-surface-overlay-hovered), var(--s-surface-overlay-pressed));
    --s-action-neutral-hovered: var(--s-surface-overlay-pressed);
    --s-surface-raised-pressed: var(--s-surface-overlay-pressed);
    --s-text-critical: color-mix(in srgb, var(--s-border-critical), var(--s-text-default) 10%);
    --vorno-avatar-group-border-color: var(--s-surface-overlay-default);
    --vorno-badge-border-color: var(--s-surface-overlay-default);`,
  /** Buttons match the surface of an overlay. */
  'overlay-buttons': `
    --vorno-ghost-button-background-default: var(--s-surface-overlay-default);
    --vorno-ghost-button-background-hovered: var(--s-surface-overlay-hovered);
    --vorno-ghost-button-background-pressed: var(--s-surface-overlay-pressed);`,
  shown: 'opacity: 1; pointer-events: auto;',
};
