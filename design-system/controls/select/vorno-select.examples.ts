import { type Examples } from '../../kit-page/examples';

const items = ['Early shift', 'Late shift', 'Night shift']
  .map((name) => `<vorno-option-list-item label="${name}" value="${name}"></vorno-option-list-item>`)
  .join('');

const select =
  (label: string, value: string[], attributes = '', frame = '') =>
  (container: HTMLElement) => {
    container.innerHTML = `
    <vorno-form-control label="${label}" ${frame}>
      <vorno-select ${attributes}>${items}</vorno-select>
    </vorno-form-control>`;
    container.querySelector('vorno-select')!.value = value;
  };

export const examples: Examples = {
  Empty: select('Shift', []),
  'One of them': {
    content: select('Shift', ['Late shift']),
    open: (container) => container.querySelector('vorno-popover')!.open(),
  },
  'Some of them': select('Shifts', ['Late shift', 'Early shift'], 'multi-select'),
  Disabled: select('Shift', ['Late shift'], '', 'disabled'),
};
