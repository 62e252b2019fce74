import { generateUuid } from '../text/uuid';

/** The address of a new room, which nobody else can guess. */
export function createConferenceRoomLink(baseAddress: string): string {
  return `${baseAddress}/${generateUuid()}`;
}
