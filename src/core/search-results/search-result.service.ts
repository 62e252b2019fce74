import { Injectable } from '@angular/core';
import { plainLetters } from '@kavo/platform/text/plain-letters';
import { searchWords } from '@kavo/platform/text/search-words';

/** A piece of a text in a list of search results. */
export interface HighlightSegment {
  text: string;
  isSearchTerm: boolean;
}

/** In a list's line, before a hit in a name. */
const LONGEST_START = 16;

/** Shows where a search term is found. The server marks its hits with `<b>`; everything else is text as it stands. */
@Injectable({ providedIn: 'root' })
export class SearchResultService {
  /** Of a text that the server has marked. */
  convertText(markedText: string): HighlightSegment[] {
    let isSearchTerm = false;
    const segments: HighlightSegment[] = [];
    for (const piece of markedText.split(/(<\/?b>)/)) {
      if (piece === '<b>' || piece === '</b>') {
        isSearchTerm = piece === '<b>';
      } else if (piece) {
        segments.push({ text: piece, isSearchTerm });
      }
    }
    return segments;
  }

  /** Of a name or title that was found here, with or without the marks on its letters. */
  convertTextWithSearchTerm(text: string, term: string): HighlightSegment[] {
    const words = searchWords(plainLetters(term));
    if (words.length === 0) {
      return text ? [{ text, isSearchTerm: false }] : [];
    }
    // The longest first, so that "an" does not cut "anna" short.
    const pattern = words
      .sort((a, b) => b.length - a.length)
      .map((word) => word.replace(/[.*+?^${}()|[\]\\]/g, '\\$&'))
      .join('|');
    // One letter of the text may become none or two plain ones: each of these keeps the place that it comes from.
    const letters = [...text.matchAll(/./gsu)].flatMap(({ 0: letter, index }) =>
      plainLetters(letter)
        .split('')
        .map((plain) => ({ plain, index })),
    );
    const plainText = letters.map(({ plain }) => plain).join('');
    const segments: HighlightSegment[] = [];
    let end = 0;
    for (const { 0: hit, index } of plainText.matchAll(new RegExp(pattern, 'gu'))) {
      const start = Math.max(end, letters[index]?.index ?? 0);
      const last = letters[index + hit.length - 1]?.index ?? 0;
      segments.push({ text: text.slice(end, start), isSearchTerm: false });
      end = letters.slice(index + hit.length).find((letter) => letter.index > last)?.index ?? text.length;
      segments.push({ text: text.slice(start, end), isSearchTerm: true });
    }
    return [...segments, { text: text.slice(end), isSearchTerm: false }].filter((segment) => segment.text);
  }

  /** As above; what stands before a hit is shortened where the hit would be cut off at the end of the line. */
  convertNameWithSearchTerm(name: string, term: string): HighlightSegment[] {
    const segments = this.convertTextWithSearchTerm(name, term);
    return (segments[0]?.text.length ?? 0) > LONGEST_START ? this.adjustTextLength(segments) : segments;
  }

  /** Of what stands before the first hit only the last two words are needed. */
  adjustTextLength(segments: HighlightSegment[]): HighlightSegment[] {
    const [first, ...others] = segments;
    if (!first || first.isSearchTerm || others.length === 0) {
      return segments;
    }
    const end = /\s$/.test(first.text) ? ' ' : '';
    return [{ ...first, text: first.text.trim().split(/\s+/).slice(-2).join(' ') + end }, ...others];
  }
}
