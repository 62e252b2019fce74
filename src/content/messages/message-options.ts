import { type BottomSheetButton } from '@kavo/ui/dialogs/bottom-sheet-data';

const COPY: BottomSheetButton = {
  label: 'CHAT.copy',
  matIcon: 'content_copy',
  resultAction: 'copy',
};
const REPLY: BottomSheetButton = {
  label: 'CHAT.reply',
  matIcon: 'reply',
  resultAction: 'reply',
};
const DELETE: BottomSheetButton = {
  label: 'CHAT.delete.message',
  matIcon: 'delete',
  iconColor: 'warn',
  resultAction: 'delete',
};

/** What one can do with a message, besides reacting to it. */
export function messageOptions(can: {
  copy: boolean;
  reply?: boolean;
  delete: boolean;
}): BottomSheetButton[] {
  return [...(can.copy ? [COPY] : []), ...(can.reply ? [REPLY] : []), ...(can.delete ? [DELETE] : [])];
}
