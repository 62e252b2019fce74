import { type Examples } from '../../kit-page/examples';

const picker =
  (attributes: string, ...value: Date[]) =>
  (container: HTMLElement) => {
    container.innerHTML = `<vorno-date-picker ${attributes}></vorno-date-picker>`;
    container.querySelector('vorno-date-picker')!.value = value;
  };

export const examples: Examples = {
  'A day': picker('', new Date(2024, 2, 5)),
  'A range, in German': picker('locale="de" range', new Date(2024, 2, 6), new Date(2024, 2, 19)),
};
