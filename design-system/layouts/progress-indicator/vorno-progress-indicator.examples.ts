/*
 * Shows the indicator as bars in both sizes and as rings from empty to full, with at() filling in
 * the value and further attributes for each.
 */
import { each, type Examples } from '../../kit-page/examples';

const at = (value: number, attributes: string) =>
  `<vorno-progress-indicator label="Upload" value="${value}" ${attributes}></vorno-progress-indicator>`;

export const examples: Examples = {
  Bars: `<vorno-stack align="stretch" spacing="16">${at(25, '')}${at(75, 'size="s"')}</vorno-stack>`,
  Rings: `
    <vorno-stack orientation="horizontal" spacing="16" wrap>
      ${each([0, 25, 50, 75, 100], (value) => at(value, 'variant="circle"'))}
      ${at(50, 'variant="circle" size="s"')}
    </vorno-stack>`,
};
