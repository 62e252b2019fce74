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

export interface CalendarEventCreationDTO {
  client_content_id: string;
  title: string;
  body?: string;
  formatted_body: FormattedBodyDTO | null;
  attachments: AttachmentDTO[];
  /** User ids. */
  participants: string[];
  group_ids: string[];
  time_slot: CalendarTimeSlotDTO;
}

export interface CalendarEventUpdateDTO {
  title: string;
  body?: string;
  formatted_body?: FormattedBodyDTO;
  attachments: AttachmentDTO[];
  time_slot: CalendarTimeSlotDTO;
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
