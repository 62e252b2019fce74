import { SearchResultService } from './search-result.service';

const service = new SearchResultService();
const show = (segments: { text: string; isSearchTerm: boolean }[]) =>
  segments.map(({ text, isSearchTerm }) => (isSearchTerm ? `[${text}]` : text)).join('|');

it.each([
  ['Anna Maier', 'an', '[An]|na Maier'],
  ['Bob Abel', 'b  ABEL', '[B]|o|[b]| |[Abel]'],
  ['a (b) <b>c</b>', '(b) <b>', 'a |[(b)]| |[<b>]|c</b>'],
  ['Anna', ' ', 'Anna'],
  ['Emil Novák', 'nova, e', '[E]|mil |[Nová]|k'],
  ['Jose\u0301 Weiß', 'e ss', 'Jos|[e\u0301]| W|[e]|i|[ß]'],
])('finds in %j the term %j', (text, term, found) => {
  expect(show(service.convertTextWithSearchTerm(text, term))).toBe(found);
});

it('reads the hits of the server, whatever else the text holds', () => {
  const marked = '1 > 0 and one two <b>three</b> <i>four</i>';
  expect(show(service.convertText(marked))).toBe('1 > 0 and one two |[three]| <i>four</i>');
  expect(show(service.adjustTextLength(service.convertText(marked)))).toBe('one two |[three]| <i>four</i>');
});
