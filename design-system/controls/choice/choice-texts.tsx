import { type FunctionalComponent } from '@stencil/core';

/** What stands beside a mark. */
export const ChoiceTexts: FunctionalComponent<{ label?: string; description?: string }> = ({
  label,
  description,
}) => (
  <span class="choice__texts">
    {label && (
      <span class="choice__label">
        <bdi>{label}</bdi>
      </span>
    )}
    {description && (
      <span class="choice__description">
        <bdi>{description}</bdi>
      </span>
    )}
  </span>
);
