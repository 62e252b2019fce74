/*
 * Starts the translations for a given browser language and reads single texts back, which covers
 * the way from the browser's setting over the loaded tables to the form for a count. Cases with an
 * incomplete or failing table replace its entry in tables before the start, because
 * initTranslations fetches the tables right then.
 */
import { LOCALE_ID } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { pageLanguage } from './choose-language';
import { tables } from './load-table';
import { MessengerTranslationService } from './messenger-translation.service';
import { provideTranslations } from './provide-translations';
import { de } from './tables/de';
import { type Text } from './text-key';
import { TextService } from './text.service';

/**
 * The languages must be set before initTranslations, which chooses the table by them. Spanish in
 * second place shows that only the first one counts: ja-JP ends in English although a Spanish
 * table exists.
 */
async function startIn(browserLanguage: string): Promise<TextService> {
  vi.spyOn(navigator, 'languages', 'get').mockReturnValue([browserLanguage, 'es']);
  TestBed.configureTestingModule({ providers: [provideTranslations()] });
  await TestBed.inject(MessengerTranslationService).initTranslations();
  return TestBed.inject(TextService);
}

describe('MessengerTranslationService', () => {
  it.each([
    ['de-AT', 'de', 'Speichern'],
    ['fr-CA', 'fr', 'Enregistrer'],
    ['zh-Hans-CN', 'zh', '保存'],
    ['ja-JP', 'en', 'Save'],
    ['ku', 'en', 'Save'],
  ])('starts a browser set to %s in "%s"', async (browserLanguage, language, save) => {
    const texts = await startIn(browserLanguage);
    expect(TestBed.inject(LOCALE_ID)).toBe(language);
    expect(texts.get('GLOBAL.SAVE')).toBe(save);
  });

  it.each([
    ['en-GB', 'en-GB'],
    ['ja-JP', 'en'],
    ['sr-Cyrl-RS', 'sr-Latn-RS'],
  ])('lets a screen reader in a browser set to %s speak "%s"', (wanted, spoken) => {
    vi.spyOn(navigator, 'languages', 'get').mockReturnValue([wanted]);
    expect(pageLanguage()).toBe(spoken);
  });

  it('gives a text the form for its count, in English by the rules of English', async () => {
    const { iOS, kavoWeb, MAINTENANCE, SIGN_IN } = de;
    const membersIn = async (language: string) => {
      // TestBed refuses a new configuration once something was injected, so a second start needs
      // this reset.
      TestBed.resetTestingModule();
      const texts = await startIn(language);
      return [1, 3, 5, 21].map((count) => texts.get('CHAT.counterLabelGroupchatInfo', { count }));
    };
    expect(await membersIn('hr')).toEqual(['član', 'člana', 'članova', 'član']);
    // Without its CHAT group the Croatian table lacks the label, so the English one steps in
    // together with the English classes: 21 is "one" in Croatian but "other" in English, hence
    // Members.
    vi.spyOn(tables, 'hr').mockResolvedValue({ iOS, kavoWeb, MAINTENANCE, SIGN_IN });
    expect(await membersIn('hr')).toEqual(['Member', 'Members', 'Members', 'Members']);
  });

  it('shows a text that the language lacks in English, and what is no key as it is', async () => {
    const { iOS, kavoWeb, MAINTENANCE, SIGN_IN } = de;
    vi.spyOn(tables, 'de').mockResolvedValue({ iOS, kavoWeb, MAINTENANCE, SIGN_IN });
    const texts = await startIn('de');
    expect(texts.get('kavoWeb.global.open')).toBe('Öffnen');
    expect(texts.get('COMMENT.comments.n', { amount: 3 })).toBe('3 comments');
    expect(texts.get('COMMENT.comments.n', {})).toBe('{{amount}} comments');
    expect(texts.get('all' as Text)).toBe('all');
  });

  it('starts in English when the table cannot be fetched', async () => {
    vi.spyOn(console, 'warn').mockReturnValue();
    // loadTable catches this, warns and returns the English table.
    vi.spyOn(tables, 'de').mockRejectedValue(new TypeError('Failed to fetch'));
    expect((await startIn('de')).get('GLOBAL.SAVE')).toBe('Save');
  });
});
