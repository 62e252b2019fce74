import { type FunctionalComponent } from '@stencil/core';

/** What stands beside a mark. */
export const ChoiceTexts: FunctionalComponent<{ label?: string; description?: string }> = ({
  label,
  description,
}) => (
  <span class="choice__texts">
    {label && (
      <span class="choice__label" dir="auto">
        {label}
      </span>
    )}
    {description && (
      <span class="choice__description" dir="auto">
        {description}
      </span>
    )}
  </span>
);
