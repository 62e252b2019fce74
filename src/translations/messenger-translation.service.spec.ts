import { LOCALE_ID } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { tables } from './load-table';
import { MessengerTranslationService } from './messenger-translation.service';
import { provideTranslations } from './provide-translations';
import { de } from './tables/de';

async function startIn(browserLanguage: string): Promise<TranslateService> {
  vi.spyOn(navigator, 'languages', 'get').mockReturnValue([browserLanguage, 'es']);
  TestBed.configureTestingModule({ providers: [provideTranslations()] });
  await TestBed.inject(MessengerTranslationService).initTranslations();
  return TestBed.inject(TranslateService);
}

describe('MessengerTranslationService', () => {
  it.each([
    ['de-AT', 'de', 'Speichern'],
    ['fr-CA', 'fr', 'Save'],
    ['zh-Hans-CN', 'zh', 'Save'],
    ['ja-JP', 'en', 'Save'],
    ['ku', 'en', 'Save'],
  ])('starts a browser set to %s in "%s"', async (browserLanguage, language, save) => {
    const translate = await startIn(browserLanguage);
    expect(translate.getCurrentLang()).toBe(language);
    expect(TestBed.inject(LOCALE_ID)).toBe(language);
    expect(translate.instant('GLOBAL.SAVE')).toBe(save);
  });

  it('shows a text that the language lacks in English, and what is no key as it is', async () => {
    const { iOS, kavoWeb, MAINTENANCE, SIGN_IN } = de;
    vi.spyOn(tables, 'de').mockResolvedValue({ iOS, kavoWeb, MAINTENANCE, SIGN_IN });
    const translate = await startIn('de');
    expect(translate.instant('kavoWeb.global.open')).toBe('Öffnen');
    expect(translate.instant('COMMENT.comments.n', { amount: 3 })).toBe('3 comments');
    expect(translate.instant('COMMENT.comments.n', {})).toBe('{{amount}} comments');
    expect(translate.instant('all')).toBe('all');
  });

  it('starts in English when the table cannot be fetched', async () => {
    vi.spyOn(console, 'warn').mockReturnValue();
    vi.spyOn(tables, 'de').mockRejectedValue(new TypeError('Failed to fetch'));
    expect((await startIn('de')).instant('GLOBAL.SAVE')).toBe('Save');
  });
});
