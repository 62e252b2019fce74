import { type Examples } from '../../kit-page/examples';

const items = `
  <vorno-option-list-item label="Early shift" value="early"></vorno-option-list-item>
  <vorno-option-list-item label="Late shift" value="late"></vorno-option-list-item>
  <vorno-option-list-item disabled label="Night shift" value="night"></vorno-option-list-item>`;

const list =
  (attributes: string, value: string[], content = items) =>
  (container: HTMLElement) => {
    container.innerHTML = `<vorno-option-list style="max-width: 20rem" ${attributes}>${content}</vorno-option-list>`;
    container.querySelector('vorno-option-list')!.value = value;
  };

export const examples: Examples = {
  'One of them': list('label="Shift"', ['late']),
  'Some of them': list('label="Shifts" multi-select', ['early', 'night']),
  'With sections': list(
    'label="Shift and gate"',
    [],
    `<vorno-option-list-section label="Hall 1">${items}</vorno-option-list-section>`,
  ),
};
