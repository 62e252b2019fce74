import { type AttachmentDTO } from '../attachment.dto';
import { type CursorDTO } from '../cursor.dto';
import { type FormattedBodyDTO } from '../rich-text.dto';
import { type UserDTO } from '../users/users.dto';

export interface CalendarTimeSlotDTO {
  all_day: boolean;
  end: string;
  start: string;
  /** The name of the time zone in which the days of an all-day event are meant. */
  time_zone: string;
}

export interface CalendarEventDetailsDTO {
  event_id: string;
  /** Markup with nothing but emphasis. */
  title: string;
  owner_id: string;
  created_at: string;
  updated_at?: string | null;
  body?: string | null;
  formatted_body?: FormattedBodyDTO | null;
  time_slot: CalendarTimeSlotDTO;
  /** How many take part. */
  participants: number;
  attachments: AttachmentDTO[];
}

/** What is added to appointments is sent with it, unless it is named here. */
export type CalendarEventUpdateDTO = Omit<
  CalendarEventDetailsDTO,
  'event_id' | 'owner_id' | 'created_at' | 'updated_at' | 'participants'
>;

export interface CalendarEventCreationDTO extends CalendarEventUpdateDTO {
  client_content_id: string;
  formatted_body: FormattedBodyDTO | null;
  /** User ids. */
  participants: string[];
  group_ids: string[];
}

export interface CalendarEventParticipantUpdateDTO {
  /** By user id. */
  participant_updates: Record<string, 'ADD' | 'REMOVE'>;
}

export interface CalendarEventParticipant {
  short_user: UserDTO;
}

export interface CalendarEventParticipantsPageDTO {
  participants: CalendarEventParticipant[];
  cursor: CursorDTO;
}
