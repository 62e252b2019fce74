import { LinkifyIt } from 'linkify-it';
import tlds from 'tlds';

/** Finds addresses in texts. Large for its list of domains: load it by `linkifyText` or with an editor. */
export const linkifier = new LinkifyIt({ fuzzyLink: true, tlds });
