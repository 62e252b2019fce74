/**
 * A user named in a text. The text itself holds "@" and the id in this place; its mentions are listed in the
 * order in which they stand there.
 */
export interface Mention {
  id: string;
  /** As it is shown, with its "@". */
  name: string;
  /** Whether the user has left; unknown of mentions that were just written. */
  deleted?: boolean;
}

/** A text together with the users it names. */
export interface MentionText {
  text: string;
  mentions: Mention[];
}
