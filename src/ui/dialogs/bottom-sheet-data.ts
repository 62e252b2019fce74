import { type Signal } from '@angular/core';
import { type ReactionType } from '@kavo/model/reactions';
import { type Text } from '@kavo/translations/text-key';
import { type IconName } from '../icon/icon.component';

export interface BottomSheetButton {
  label: Text;
  matIcon: IconName;
  iconColor?: 'primary' | 'accent' | 'warn';
  /** With what the sheet closes. */
  resultAction: string;
  /** Shows a switch in this state; whoever opened the sheet changes it. */
  toggleState?: boolean;
  /** In a sheet it picks a file of these types instead, with which the sheet closes. */
  uploadAccept?: string | readonly string[];
}

/** Those of a signal may change while they are shown. */
export type BottomSheetButtons = readonly BottomSheetButton[] | Signal<readonly BottomSheetButton[]>;

export interface BottomSheetData {
  /** Begins with the row of reactions. */
  reactions?: { activeReaction?: ReactionType | null };
  buttons: BottomSheetButtons;
}

/** What was chosen: a reaction, a button's action or a file. */
export type BottomSheetResult = ReactionType | File | (string & {});
