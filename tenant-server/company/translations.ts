import { type TranslationCreationDTO } from '../../src/core-api/translation.dto';
import { Answer } from '../http/answer';
import { type Clock } from './clock';

const DURATION = 1000;

/** Translating takes a while: until then the answer is an empty one with status 202. */
export class Translations {
  /** When each one is done, by content and language. */
  private readonly ends = new Map<string, number>();

  constructor(private readonly clock: Clock) {}

  /** `write` gets the translator of single texts and puts together what is answered. */
  translate<Translation>(
    contentId: string,
    { target_language: language }: TranslationCreationDTO,
    write: (translateText: (text: string) => string) => Translation,
  ): Translation | Answer {
    const key = `${contentId} ${language}`;
    const now = this.clock.now().getTime();
    const end = this.ends.get(key) ?? now + DURATION;
    this.ends.set(key, end);
    return now < end
      ? new Answer(202, 'application/json', '')
      : write((text) => `[${language.toUpperCase()}] ${text}`);
  }
}
