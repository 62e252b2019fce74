import { escapeHtml } from './escape-html';

describe('escapeHtml', () => {
  it('escapes each character once and gives no text for what is none', () => {
    expect(escapeHtml(`<b title="x">'R&D' &lt;`)).toBe(
      '&lt;b title=&quot;x&quot;&gt;&apos;R&amp;D&apos; &amp;lt;',
    );
    expect(escapeHtml(42)).toBe('');
  });
});
