import { joinDrafts, type WrittenDraft } from './written-draft';

describe('joinDrafts', () => {
  const note: WrittenDraft = { body: 'Sizes 8 to 11', formattedBody: [{ insert: 'Sizes 8 to 11\n' }] };
  const untitled: WrittenDraft = { summary: '', body: 'By Friday' };

  it.each<[string, WrittenDraft, WrittenDraft, WrittenDraft]>([
    [
      'keeps a text where only a title follows',
      note,
      { summary: 'Gloves', body: '' },
      { summary: 'Gloves', ...note },
    ],
    [
      'keeps a title where only a text follows',
      { summary: 'Gloves' },
      untitled,
      { ...untitled, summary: 'Gloves' },
    ],
    ['does not say twice what was given back twice', note, { ...note }, note],
  ])('%s', (_, earlier, later, joined) => {
    expect(joinDrafts(earlier, later)).toEqual(joined);
  });
});
