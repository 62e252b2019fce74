import { each, type Examples } from '../../kit-page/examples';

const icon = 'icon="<vorno-icon-attachment></vorno-icon-attachment>"';

export const examples: Examples = {
  Variants: each(
    ['outline', 'plain'],
    (variant) => `
      <vorno-stack orientation="horizontal" spacing="12" wrap style="margin-bottom: 1rem">
        <vorno-chip variant="${variant}" label="Gate 4"></vorno-chip>
        <vorno-chip variant="${variant}" ${icon} interactive label="Delivery note"></vorno-chip>
        <vorno-chip variant="${variant}" ${icon} intent="success" label="Uploaded"></vorno-chip>
        <vorno-chip variant="${variant}" ${icon} intent="critical" interactive label="Try again"></vorno-chip>
      </vorno-stack>`,
  ),
  'With a face': `
    <vorno-chip interactive label="Ada Byron">
      <vorno-avatar aria-hidden="true" initials="AB" size="xs" slot="avatar"></vorno-avatar>
    </vorno-chip>`,
};
