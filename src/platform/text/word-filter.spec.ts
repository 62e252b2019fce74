import { plainLetters } from './plain-letters';
import { createListFilter } from './word-filter';

describe('createListFilter', () => {
  const people = [
    { name: 'Ann Lee', place: 'Oslo' },
    { name: 'Ann Ode', place: 'Leeds' },
    { name: 'Bea Lee', place: 'Rome' },
  ];
  const filterByName = createListFilter<(typeof people)[number]>([
    ({ name }, word) => plainLetters(name).includes(word),
  ]);

  it('keeps what matches every word, each by any predicate', () => {
    const byPlace = ({ place }: { place: string }, word: string) => place.toLowerCase().includes(word);

    expect(filterByName(people, ' Lee  ANN ').map(({ name }) => name)).toEqual(['Ann Lee']);
    expect(filterByName(people, 'ann lee', [byPlace]).map(({ name }) => name)).toEqual([
      'Ann Lee',
      'Ann Ode',
    ]);
  });

  it.each([
    ['Emil Novák', 'novak, emil', 'NOVÁK,'],
    ['Łucja Sørensen', 'lucja sorensen', 'łu sø'],
    ['Işıl İnan', 'isil inan', 'ışıl inan'],
    ['Алёна Зуй', 'алена зуи', 'Алёна'],
    ['أحمد', 'احمد', 'أحمد'],
    ['Νίκος Κώστας', 'νικοσ κωσ', 'ΝΊΚΟΣ ΚΏΣ'],
    ['Róisín O’Neill', "roisin o'neill", 'róisín o’neill'],
    ['Æsa Weiß', 'aesa weiss', 'ÆSA WEIß'],
  ])('finds %s whether one types the marks on letters or not', (name, plain, marked) => {
    const found = [plain, marked].map((term) => filterByName([{ name, place: '' }], term).length);
    expect(found).toEqual([1, 1]);
  });

  it('gives the list itself back for a blank term', () => {
    expect(filterByName(people, '   ')).toBe(people);
  });
});
