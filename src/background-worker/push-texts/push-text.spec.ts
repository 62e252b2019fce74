import { en, type StackedTextKey } from './en';
import { pushText } from './push-text';

describe('pushText', () => {
  it.each([
    ['de-AT', 'Neue Nachricht'],
    ['pt-BR', 'Nova mensagem'],
    ['zh-TW', '新消息'],
    ['EN-us', 'New Message'],
    ['ku', 'New Message'],
    ['nb', 'New Message'],
    ['', 'New Message'],
  ])('answers a browser in "%s" with "%s"', (language, text) => {
    vi.stubGlobal('navigator', { language });
    expect(pushText('fallback.message')).toBe(text);
  });

  it.each([
    ['en', 2, 'Messages by'],
    ['pl', 5, 'wiadomości od'],
    ['hr', 3, 'poruke korisnika'],
    ['hr', 5, 'poruka korisnika'],
    ['sl-SI', 2, 'sporočili osebe'],
    ['sl-SI', 5, 'sporočil osebe'],
  ])('writes in "%s" after %i "%s"', (language, count, text) => {
    vi.stubGlobal('navigator', { language });
    expect(pushText('message.single.stacked', count)).toBe(text);
  });

  it.each('ar da de el es fr hr hu it mk nl pl pt ro ru sk sl sr sv tr zh'.split(' '))(
    'begins the texts in "%s" with the same signs as the English ones',
    (language) => {
      const sign = (text: string) => /^\p{Extended_Pictographic}?\uFE0F?/u.exec(text)?.[0];
      vi.stubGlobal('navigator', { language });
      for (const [key, text] of Object.entries(en)) {
        expect(sign(pushText(key as StackedTextKey, 5)), key).toBe(sign(text));
      }
    },
  );
});
