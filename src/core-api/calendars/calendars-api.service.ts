import { Injectable } from '@angular/core';
import { CoreApiService } from '../request/core-api.service';
import {
  type CalendarEventCreationDTO,
  type CalendarEventDetailsDTO,
  type CalendarEventParticipantsPageDTO,
  type CalendarEventParticipantUpdateDTO,
  type CalendarEventUpdateDTO,
} from './calendars.dto';

@Injectable({ providedIn: 'root' })
export class CalendarsApiService extends CoreApiService {
  readonly createEvent = this.operation<
    [calendarOwnerId: string, event: CalendarEventCreationDTO],
    CalendarEventDetailsDTO
  >('POST /api/v1/calendars/{calendarOwnerId}', { body: 'calendarEventCreationDTOCoreApiModel' });

  readonly deleteEvent = this.operation<[calendarOwnerId: string, eventId: string], CalendarEventDetailsDTO>(
    'DELETE /api/v1/calendars/{calendarOwnerId}/{eventId}',
  );

  readonly getEvent = this.operation<[calendarOwnerId: string, eventId: string], CalendarEventDetailsDTO>(
    'GET /api/v1/calendars/{calendarOwnerId}/{eventId}',
  );

  /** The dates are days of the time zone, like "2024-05-31". */
  readonly getEvents = this.operation<
    [calendarOwnerId: string, timeZone: string, startDate: string, endDate: string],
    CalendarEventDetailsDTO[]
  >('GET /api/v1/calendars/{calendarOwnerId}', { query: ['timeZone', 'startDate', 'endDate'] });

  readonly getParticipants = this.operation<
    [
      calendarOwnerId: string,
      eventId: string,
      count: number,
      orderBy?: string,
      filter?: string,
      after?: string | null,
      searchStrings?: string[],
    ],
    CalendarEventParticipantsPageDTO
  >('GET /api/v1/calendars/{calendarOwnerId}/{eventId}/participants', {
    query: ['orderBy?', 'filter?', 'count', 'after?', 'searchStrings*'],
  });

  readonly updateEvent = this.operation<
    [calendarOwnerId: string, eventId: string, changes: CalendarEventUpdateDTO],
    CalendarEventDetailsDTO
  >('PATCH /api/v1/calendars/{calendarOwnerId}/{eventId}', { body: 'calendarEventUpdateDTOCoreApiModel' });

  readonly updateParticipants = this.operation<
    [calendarOwnerId: string, eventId: string, changes: CalendarEventParticipantUpdateDTO],
    CalendarEventDetailsDTO
  >('PATCH /api/v1/calendars/{calendarOwnerId}/{eventId}/participants', {
    body: 'calendarEventParticipantUpdateDTOCoreApiModel',
  });
}
