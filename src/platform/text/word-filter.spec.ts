import { createListFilter } from './word-filter';

describe('createListFilter', () => {
  const people = [
    { name: 'Ann Lee', place: 'Oslo' },
    { name: 'Ann Ode', place: 'Leeds' },
    { name: 'Bea Lee', place: 'Rome' },
  ];
  const filterByName = createListFilter<(typeof people)[number]>([
    ({ name }, word) => name.toLowerCase().includes(word),
  ]);

  it('keeps what matches every word, each by any predicate', () => {
    const byPlace = ({ place }: { place: string }, word: string) => place.toLowerCase().includes(word);

    expect(filterByName(people, ' Lee  ANN ').map(({ name }) => name)).toEqual(['Ann Lee']);
    expect(filterByName(people, 'ann lee', [byPlace]).map(({ name }) => name)).toEqual([
      'Ann Lee',
      'Ann Ode',
    ]);
  });

  it('gives the list itself back for a blank term', () => {
    expect(filterByName(people, '   ')).toBe(people);
  });
});
