import { LinkifyIt, type Match } from 'linkify-it';
import tlds from 'tlds';

const SIGN = '[!,.:;?\\p{Extended_Pictographic}\\p{Emoji_Modifier}\\p{Regional_Indicator}\\u200D\\uFE0F]';

/**
 * What people put right behind an address: "The plan is at a.example/plan: read it", "a.example/plan!👍". Begun anew at each
 * of many signs, the search could stop the page.
 */
const BEHIND_ADDRESS = new RegExp(`(?<!${SIGN})${SIGN}+$`, 'u');

class Linkifier extends LinkifyIt {
  override normalize(match: Match): void {
    const { length } = BEHIND_ADDRESS.exec(match.text)?.[0] ?? '';
    match.lastIndex -= length;
    match.text = match.url = match.text.slice(0, match.text.length - length);
    super.normalize(match);
  }
}

/** Finds addresses in texts. Large for its list of domains: load it by `linkifyText` or with an editor. */
export const linkifier = new Linkifier({ fuzzyLink: true, tlds });
