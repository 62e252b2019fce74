import { note, takeAll, takeAnswer, takeIds } from './answers';

interface Meeting {
  title: string;
  likes: number;
  date: Date;
}

const date = () => new Date(0);
const held: Meeting = { title: 'Meeting at 10', likes: 1, date: date() };
const answer: Meeting = { title: 'Meeting at 11', likes: 5, date: date() };

describe('an answer', () => {
  const asked = note({ a: held })['a'];

  it.each<[string, Meeting | undefined, Partial<Meeting> | undefined, Partial<Meeting>]>([
    ['nothing was held', undefined, undefined, answer],
    ['nothing has changed here', held, asked, answer],
    [
      'the title has changed here',
      { ...held, title: 'Meeting at 12' },
      asked,
      { title: 'Meeting at 12', likes: 5 },
    ],
    ['the record came in since', held, undefined, held],
    [
      'a like is on its way',
      held,
      note({ a: held }, () => ['likes'])['a'],
      { title: 'Meeting at 11', likes: 1 },
    ],
  ])('when %s', (_, now, whenAsked, result) => {
    expect(takeAnswer(now, answer, whenAsked)).toMatchObject(result);
  });

  it('that knows of a like on its way tells of the others, too', () => {
    const likes = (count: number, byActor: boolean) => ({
      reactions: [{ reactionType: 'heart', count, byActor }],
    });
    const now = likes(1, true);
    const whenAsked = note({ a: now }, () => ['reactions'])['a'];
    expect(takeAnswer(now, likes(2, true), whenAsked)).toEqual(likes(2, true));
    expect(takeAnswer(now, likes(1, false), whenAsked)).toBe(now);
    expect(takeAnswer(likes(3, true), likes(2, true), whenAsked)).toEqual(likes(3, true));
  });

  it('that brings nothing new leaves the record itself', () => {
    expect(takeAnswer(held, { ...held, date: date() }, asked)).toBe(held);
    expect(takeAnswer(held, { ...held, date: new Date(1) }, asked)).not.toBe(held);
  });

  it('with a list keeps what came in since, and does without what went away', () => {
    const ids = takeIds(['new', 'live', 'b', 'c'], ['live', 'x', 'a', 'b'], ['a', 'b', 'c']);
    expect(ids).toEqual(['new', 'live', 'x', 'b']);
  });

  it('with all records of a list does without those that it lacks', () => {
    const records = (...ids: string[]) => Object.fromEntries(ids.map((id) => [id, { id, name: 'held' }]));
    const taken = takeAll(
      records('new', 'b', 'c'),
      [
        { id: 'a', name: '' },
        { id: 'b', name: 'told' },
      ],
      note(records('a', 'b', 'c')),
    );
    expect(taken.map(({ id, name }) => `${id} ${name}`)).toEqual(['new held', 'b told']);
  });
});
