import { eventTitleText } from '@kavo/model/calendar/event-title';
import { changeTitle } from './change-title';

it.each(['Q&A', 'Sales&notes', '1 < 2 &amp; 3', 'Plan a<b, then c', 'Interview <TBD> with Ben', '上海 🎉'])(
  'says what was written: %s',
  (text) => {
    const title = changeTitle('', text);
    expect([eventTitleText(title), changeTitle(title, text)]).toEqual([text, title]);
  },
);

it.each([
  ['Stocktaking & cake in hall 3', 'Stocktaking &amp; cake in <b>hall 3</b>'],
  ['In hall 3', 'In <b>hall 3</b>'],
  ['Stocktaking in hall 3, tonight', 'Stocktaking in <b>hall 3</b>, tonight'],
  ['Stocktaking in hall 3 <i>again</i>', 'Stocktaking in <b>hall 3</b> <i>again</i>'],
])('keeps the words in bold that stay: %s', (text, expected) => {
  expect(changeTitle('Stocktaking in <b>hall 3</b>', text)).toBe(expected);
});
