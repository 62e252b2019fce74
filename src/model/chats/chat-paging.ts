/** Messages in one page, from the server as from the stored chat. */
export const CHAT_PAGE_SIZE = 40;

/** Messages asked for at once after the live connection was lost. */
export const CHAT_RECOVER_COUNT = 1000;

/** A page ends before its index: with this added, the page of a linked message holds the message itself. */
export const CHAT_INDEX_OFFSET = 1;

/** A quoted message less than this many places back is loaded into the open chat; a link opens others. */
export const CHAT_JUMP_WINDOW = 200;

/** Messages of each of the latest chats that the next visit begins with; of the others it has the newest one. */
export const CHAT_CACHED_COUNT = 2 * CHAT_PAGE_SIZE;
export const LATEST_CHATS_COUNT = 20;
