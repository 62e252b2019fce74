import { type Examples } from '../../kit-page/examples';

const TOWNS = ['Aachen', 'Berlin', 'Bern', 'Bergen', 'Bremen', 'Brno'];

export const examples: Examples = {
  Towns: {
    content: (container) => {
      container.innerHTML = `
      <vorno-form-control label="Town">
        <vorno-autocomplete></vorno-autocomplete>
      </vorno-form-control>`;
      container.querySelector('vorno-autocomplete')!.generateSuggestions = (value = '') =>
        Promise.resolve(
          TOWNS.filter((town) => town.startsWith(value)).map((label) => ({ id: label, label })),
        );
    },
    open: (container) => container.querySelector('input')!.focus(),
  },
};
