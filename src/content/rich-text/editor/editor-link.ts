import { isUuid } from '@kavo/platform/text/uuid';
import Link from 'quill/formats/link';
import { linkifier } from '../../links/linkifier';

/** Links lead to an address or, in a mention, to a person. Scripts and the like are none of both. */
export function toLinkAddress(value: string): string | undefined {
  return isUuid(value) ? value : linkifier.match(value)?.[0]?.url;
}

export class EditorLink extends Link {
  static override sanitize(value: string): string {
    return toLinkAddress(value) ?? this.SANITIZED_URL;
  }
}
