import { each, type Examples } from '../../kit-page/examples';

const people = [
  ['Ada Byron', 'Analysis', 'Rotterdam', 'ada.byron@example.com', 'Early'],
  ['Ben Okafor', 'Front desk', 'Hamburg', 'ben.okafor@example.com', 'Late'],
  ['Chioma Adeyemi-Lindqvist', 'Warehouse and loading bay', 'Gothenburg', 'chioma@example.com', 'Night'],
];

const row = (person: readonly string[], attributes = '') => `
  <vorno-table-row ${attributes}>${each(person, (text) => `<vorno-table-cell>${text}</vorno-table-cell>`)}</vorno-table-row>`;

const table = (rows: string) => `
  <vorno-table label="People">
    <div slot="columns">
      <vorno-table-column sort="ascending" sortable sticky width="12rem">Name</vorno-table-column>
      <vorno-table-column min-width="16rem" sortable>Team</vorno-table-column>
      <vorno-table-column min-width="16rem">Site</vorno-table-column>
      <vorno-table-column min-width="20rem">E-mail</vorno-table-column>
      <vorno-table-column sticky width="8rem">Shift</vorno-table-column>
    </div>
    <div slot="rows">${rows}</div>
  </vorno-table>`;

export const examples: Examples = {
  'Sticky columns, a highlighted row': table(
    each(people, (person) => row(person, person[0] === 'Ben Okafor' ? 'highlighted' : '')),
  ),
  Groups: table(`
    <vorno-table-row-group label="On site">${each(people.slice(0, 2), (person) => row(person))}</vorno-table-row-group>
    <vorno-table-row-group label="On leave">${row(people[2]!)}</vorno-table-row-group>`),
  Empty: table(''),
};
