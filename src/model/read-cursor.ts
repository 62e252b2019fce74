import { type CursorDTO } from '@kavo/core-api/cursor.dto';

/** Some servers end a list by leaving it out. */
export const readCursor = (cursor: CursorDTO | null | undefined): CursorDTO => cursor ?? { has_more: false };
