import { type CalendarTimeSlotDTO } from '@kavo/core-api/calendars/calendars.dto';
import { type Attachment, type AttachmentFile } from '../attachments/attachment';
import { type FormattedBody } from '../rich-text/formatted-body';

/**
 * When an event takes place. The dates of an event that lasts whole days are its first and its last day; they
 * are the same days in every time zone, and its times mean nothing.
 */
export interface CalendarTimeRange {
  isAllDay: boolean;
  startDate: Date;
  /** On the clock of this device, in the form "09:30". */
  startTime: string;
  endDate: Date;
  endTime: string;
  /** For what is kept: the device may be in another time zone when it is read again. */
  timeSlot?: CalendarTimeSlotDTO;
}

export interface CalendarEvent extends CalendarTimeRange {
  /** Until the server has taken the event, its `clientContentId`. */
  id: string;
  /** May hold words in bold, as markup. */
  title: string;
  authorId: string;
  createdAt: Date;
  /** Missing only while the event is pending. */
  updatedAt: Date | null;
  body?: string;
  formattedBody?: FormattedBody;
  numberOfParticipants: number;
  attachments: Attachment[];
  pending?: boolean;
}

/** What somebody entered to change an event. */
export interface CalendarEventChanges extends CalendarTimeRange {
  title: string;
  body?: string;
  formattedBody?: FormattedBody;
  attachments: AttachmentFile[];
}

/** What somebody entered to create an event. */
export interface CalendarEventCreationRequest extends CalendarEventChanges {
  authorId: string;
  clientContentId: string;
  participants: ReadonlySet<string>;
  groupIds: string[];
}

export interface CalendarParticipantUpdate {
  eventId: string;
  /** By user id. */
  participantUpdates: Record<string, 'ADD' | 'REMOVE'>;
}
