describe('what old browsers lack', () => {
  const segmenter = new Intl.Segmenter();

  beforeAll(async () => {
    vi.stubGlobal('Intl', {});
    Reflect.deleteProperty(Array.prototype, 'with');
    await import('./old-browsers');
  });

  it.each(['e\u0301a', '👩‍👩‍👧👍🏽', '🇩🇪🇫🇷', '1️⃣❤️‍🔥', '🏴󠁧󠁢󠁥󠁮󠁧󠁿!', 'a\r\n b', 'שָׁלוֹם', ''])(
    'cuts "%s" into its characters',
    (text) => {
      const segments = new Intl.Segmenter().segment(text);
      const native = segmenter.segment(text);
      expect(Array.from(segments, ({ segment }) => segment)).toEqual(
        Array.from(native, ({ segment }) => segment),
      );
      for (let place = 0; place <= text.length; place++) {
        expect(segments.containing(place)?.index).toBe(native.containing(place)?.index);
      }
    },
  );

  it('puts an item in the place of one that is there, and of no other', () => {
    const items = ['a', 'b'];
    expect(items.with(1, 'c')).toEqual(['a', 'c']);
    expect(items.with(-2, 'c')).toEqual(['c', 'b']);
    expect(() => items.with(2, 'c')).toThrow(RangeError);
    expect(() => items.with(-3, 'c')).toThrow(RangeError);
    expect(items).toEqual(['a', 'b']);
  });
});
