import { toTranslationLanguage } from './translation-status';

describe('toTranslationLanguage', () => {
  it.each([
    ['EN-GB', 'EN_GB'],
    ['EN-AU', 'EN_US'],
    ['PT', 'PT_PT'],
    ['PT-BR', 'PT_BR'],
    ['DE-AT', 'DE'],
    ['ZH-HANS-CN', 'ZH'],
  ])('asks for %s as %s', (browserLanguage, target) => {
    expect(toTranslationLanguage(browserLanguage)).toBe(target);
  });
});
