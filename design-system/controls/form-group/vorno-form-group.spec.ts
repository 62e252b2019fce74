import { beforeEach, expect, it } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { allReady } from '../../testing/all-ready';
import { render } from '../../testing/render';

const field = (label: string, markup: string) =>
  `<vorno-form-control label="${label}">${markup}</vorno-form-control>`;

/** One element of each kind. */
const FORM = `
  <form>
    <vorno-form-group>
      ${field('Name', '<vorno-text-input input-name="name" value="Ada"></vorno-text-input>')}
      ${field('Time', '<vorno-text-input input-name="time" type="time"></vorno-text-input>')}
      ${field('About', '<vorno-text-input input-name="about" rows="3"></vorno-text-input>')}
      ${field(
        'Colour',
        `<vorno-select input-name="colour" value="r">
          <vorno-option-list-item label="Red" value="r"></vorno-option-list-item>
          <vorno-option-list-item label="Green" value="g"></vorno-option-list-item>
        </vorno-select>`,
      )}
      ${field('Town', '<vorno-autocomplete input-name="town" value="Bonn"></vorno-autocomplete>')}
      ${field('Day', '<vorno-date-input format="dd.MM.yyyy" input-name="day" value="2024-03-05"></vorno-date-input>')}
    </vorno-form-group>
    <vorno-search input-name="term" label="Term" value="cake"></vorno-search>
    <vorno-checkbox input-name="gloves" label="Gloves" value="yes"></vorno-checkbox>
    <vorno-checkbox checked input-name="hat" label="Hat" value="yes"></vorno-checkbox>
    <vorno-radio-group value="m">
      <vorno-radio input-name="size" label="M" value="m"></vorno-radio>
      <vorno-radio input-name="size" label="L" value="l"></vorno-radio>
    </vorno-radio-group>
    <vorno-switch input-name="sound" label="Sound" value="on"></vorno-switch>
    <vorno-button label="Forget it" type="reset"></vorno-button>
    <vorno-button label="Send" type="submit"></vorno-button>
  </form>`;

const FIRST = {
  name: 'Ada',
  time: '',
  about: '',
  colour: 'r',
  town: 'Bonn',
  term: 'cake',
  hat: 'yes',
  size: 'm',
  day: '2024-03-05',
};

let dialog: HTMLDialogElement;
let form: HTMLFormElement;

const values = () => Object.fromEntries(new FormData(form));
const focused = () => (dialog.getRootNode() as ShadowRoot).activeElement;

/** Some of the browser's own fields have several stops. */
async function tabTo(label: string) {
  const selector = `[label="${label}"] :is(input, textarea, button)`;
  for (let tabs = 0; tabs < 8 && !focused()?.matches(selector); tabs++) {
    await userEvent.keyboard('{Tab}');
  }
  expect(focused()?.matches(selector)).toBe(true);
}

class OrderForm extends HTMLElement {
  constructor() {
    super();
    this.attachShadow({ mode: 'open' }).innerHTML = `<dialog>${FORM}</dialog>`;
  }
}
customElements.define('order-form', OrderForm);

beforeEach(async () => {
  await page.viewport(1000, 1200);
  const { shadowRoot } = await render('<order-form></order-form>');
  dialog = shadowRoot!.querySelector('dialog')!;
  form = dialog.querySelector('form')!;
  dialog.showModal();
  await allReady(dialog);
});

it('in a dialog of a page’s own element, a form is filled, sent and reset by keys alone', async () => {
  const sent: unknown[] = [];
  form.addEventListener('submit', (event) => {
    event.preventDefault();
    sent.push(values());
  });
  expect(values()).toEqual(FIRST);
  for (const [label, keys] of [
    ['Name', '{End} L.'],
    ['Time', '1030AM'],
    ['About', 'cake'],
    ['Colour', '{Enter}'],
  ] as const) {
    await tabTo(label);
    await userEvent.keyboard(keys);
  }
  await expect.poll(() => focused()?.textContent).toBe('Red');
  await userEvent.keyboard('{Escape}');
  await expect.poll(() => focused()?.ariaExpanded).toBe('false');
  await userEvent.keyboard('{Enter}');
  await expect.poll(() => focused()?.textContent).toBe('Red');
  await userEvent.keyboard('{ArrowDown}{Enter}');
  for (const [label, keys] of [
    ['Town', '{Control>}a{/Control}Bern'],
    ['Day', '{Control>}a{/Control}06032024'],
    ['Term', '{End}s'],
    ['Gloves', ' '],
    ['Hat', ' '],
    ['M', '{ArrowDown}'],
    ['Sound', ' '],
    ['Send', '{Enter}'],
  ] as const) {
    await tabTo(label);
    await userEvent.keyboard(keys);
  }
  const filled = {
    name: 'Ada L.',
    time: '10:30',
    about: 'cake',
    colour: 'g',
    town: 'Bern',
    day: '2024-03-06',
    term: 'cakes',
    gloves: 'yes',
    size: 'l',
    sound: 'on',
  };
  expect([dialog.open, sent]).toEqual([true, [filled]]);

  await userEvent.keyboard('{Shift>}{Tab}{/Shift}{Enter}');
  await expect.poll(values).toEqual(FIRST);
  const seen = [...form.querySelectorAll('vorno-form-control input:not([type="hidden"])')].map(
    (field) => (field as HTMLInputElement).value,
  );
  expect(seen).toEqual(['Ada', '', 'Red', 'Bonn', '05.03.2024']);
  // A single press is enough again.
  form.querySelector<HTMLElement>('[label="Gloves"] input')!.focus();
  await userEvent.keyboard(' ');
  expect(values()).toEqual({ ...FIRST, gloves: 'yes' });
});

it('shows there which field one has clicked on', async () => {
  const control = form.querySelector('vorno-form-control')!;
  await userEvent.click(control);
  await expect.poll(() => control.querySelector('.form-control--has-focus')).not.toBeNull();
  expect(focused()).toBe(control.querySelector('input'));
});

it('sends at once what a script fills in, and what a reset gives back', async () => {
  const entered = {
    'vorno-text-input': 'Ben',
    'vorno-select': 'g',
    'vorno-autocomplete': 'Bern',
    'vorno-date-input': '2024-03-06',
    'vorno-radio-group': 'l',
  };
  const fill = () => {
    for (const [tag, value] of Object.entries(entered)) {
      Object.assign(form.querySelector(tag)!, { value });
    }
    form.querySelector('vorno-switch')!.checked = true;
  };
  const filled = {
    ...FIRST,
    name: 'Ben',
    colour: 'g',
    town: 'Bern',
    day: '2024-03-06',
    size: 'l',
    sound: 'on',
  };
  fill();
  expect(values()).toEqual(filled);
  form.reset();
  expect(values()).toEqual(FIRST);
  fill();
  await new Promise((resolve) => setTimeout(resolve, 100));
  await expect.poll(values).toEqual(filled);
});

it('sends the fields of several rows in the order of the page', async () => {
  const row = (item: string, unit: string, day: string) => `
    <div>
      <vorno-text-input input-name="item" value="${item}"></vorno-text-input>
      <vorno-select input-name="unit" value="${unit}"></vorno-select>
      <vorno-date-input input-name="day" value="${day}"></vorno-date-input>
    </div>`;
  const order = await render<HTMLFormElement>(
    `<form>${row('Bolts', 'kg', '2024-03-05')}${row('Saw', 'piece', '2024-03-06')}</form>`,
  );
  order.insertAdjacentHTML('afterbegin', row('Oil', 'litre', '2024-03-07'));
  await allReady(order);
  expect([...new FormData(order).values()]).toEqual([
    ...['Oil', 'litre', '2024-03-07'],
    ...['Bolts', 'kg', '2024-03-05'],
    ...['Saw', 'piece', '2024-03-06'],
  ]);
});

it('gets back by a reset what a framework gives it, and nothing that came otherwise', async () => {
  const given = await render<HTMLFormElement>('<form></form>');
  const make = (tag: string, properties: object) => Object.assign(document.createElement(tag), properties);
  const name = make('vorno-text-input', { inputName: 'name', value: 'Ada' });
  const hat = make('vorno-checkbox', { inputName: 'hat', checked: true });
  const small = make('vorno-radio', { inputName: 'size', value: 's', checked: true });
  const large = make('vorno-radio', { inputName: 'size', value: 'l', checked: false });
  const colour = make('vorno-select', { inputName: 'colour', value: ['r'] });
  colour.append(make('vorno-option-list-item', { label: 'Red', value: 'r' }));
  given.append(name, hat, small, large, colour, make('vorno-text-input', { inputName: 'about' }));
  Object.assign(given.lastElementChild!, { value: 'cake' });
  await allReady(given);
  const entries = () => [...new FormData(given)].join(' ');
  const fill = async () => {
    await userEvent.fill(name.querySelector('input')!, 'Ben');
    await userEvent.click(hat);
    await userEvent.click(large);
  };
  await fill();
  expect(entries()).toBe('name,Ben size,l colour,r about,cake');
  given.reset();
  expect(entries()).toBe('name,Ada hat,on size,s colour,r about,');
  expect(colour.querySelector('input')!.value).toBe('Red');

  // As React does once an action of the form has saved it.
  await fill();
  Object.assign(name, { value: 'Ben' });
  Object.assign(hat, { checked: false });
  Object.assign(small, { checked: false });
  Object.assign(large, { checked: true });
  given.reset();
  expect(entries()).toBe('name,Ben size,l colour,r about,');
});

it.each([
  ['a choice', '<vorno-select input-name="colour" required></vorno-select>', ''],
  ['several choices', '<vorno-select input-name="colour" multi-select required></vorno-select>', ''],
  ['a day', '<vorno-date-input input-name="day" required></vorno-date-input>', ''],
  ['the day that is typed', '<vorno-date-input value="2024-03-05"></vorno-date-input>', '2024-02-30'],
])('is not sent without %s, and leads there', async (_, markup, typed) => {
  const order = await render<HTMLFormElement>(`<form>${markup}<button>Send</button></form>`);
  let sent = 0;
  order.addEventListener('submit', (event) => {
    event.preventDefault();
    sent++;
  });
  const input = order.querySelector('input')!;
  if (typed) {
    await userEvent.fill(input, typed);
    await userEvent.keyboard('{Enter}');
  }
  await userEvent.click(order.querySelector('button:last-child')!);
  expect([sent, document.activeElement]).toEqual([0, input]);
  order.noValidate = true;
  order.requestSubmit();
  expect(sent).toBe(1);
});

it('tells its page of every change as the browser’s own fields do', async () => {
  const told: (string | undefined)[] = [];
  form.addEventListener('change', ({ target }) => {
    told.push((target as Element).closest('vorno-form-control')?.label);
  });
  await userEvent.click(form.querySelector('[label="Colour"] input')!);
  await userEvent.click(form.querySelector('vorno-option-list-item[value="g"]')!);
  await userEvent.click(form.querySelector('[label="Town"] button')!);
  await userEvent.click(form.querySelector('[label="Day"] button')!);
  await userEvent.click(page.getByRole('gridcell', { name: '14' }).first());
  expect(told).toEqual(['Colour', 'Town', 'Day']);
  expect(values()).toMatchObject({ colour: 'g', town: '', day: '2024-03-14' });
});

it('keeps a text that a page fills in by the form’s own fields', async () => {
  const name = form.elements.namedItem('name') as HTMLInputElement;
  name.value = 'Ben';
  form.querySelector('vorno-form-control')!.invalid = true;
  await expect.poll(() => name.ariaInvalid).toBe('true');
  expect(name.value).toBe('Ben');
});

it('looks disabled in a fieldset that is', async () => {
  const fieldset = await render<HTMLFieldSetElement>(`
    <fieldset>
      ${field('Name', '<vorno-text-input value="Ada"></vorno-text-input>')}
      ${field('Colour', '<vorno-select></vorno-select>')}
      <vorno-checkbox label="Hat"></vorno-checkbox>
      <vorno-switch label="Sound"></vorno-switch>
      <vorno-search></vorno-search>
    </fieldset>`);
  const colors = () =>
    [...fieldset.querySelectorAll('input, bdi, .switch__label')].map((part) => getComputedStyle(part).color);
  const enabled = colors();
  fieldset.disabled = true;
  await expect.poll(() => colors().filter((color, index) => color === enabled[index])).toEqual([]);
});
