import { en, type PushTextKey } from './en';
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

  it.each('ar da de el es fr hr hu it mk nl pl pt ro ru sk sl sr sv tr zh'.split(' '))(
    'begins the texts in "%s" with the same signs as the English ones',
    (language) => {
      const sign = (text: string) => /^\p{Extended_Pictographic}?\uFE0F?/u.exec(text)?.[0];
      vi.stubGlobal('navigator', { language });
      for (const [key, text] of Object.entries(en)) {
        expect(sign(pushText(key as PushTextKey)), key).toBe(sign(text));
      }
    },
  );
});
