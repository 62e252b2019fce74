import { inject, Injectable } from '@angular/core';
import { CalendarsApiService } from '@kavo/core-api/calendars/calendars-api.service';
import { type CalendarEventDetailsDTO } from '@kavo/core-api/calendars/calendars.dto';
import { type CalendarEvent } from '@kavo/model/calendar/calendar-event';
import { fromCalendarEventDetailsDto } from '@kavo/model/calendar/calendar-event.mapper';
import {
  toCalendarEventCreationDto,
  toCalendarEventUpdateDto,
} from '@kavo/model/calendar/calendar-event.requests';
import { readPart } from '@kavo/model/read-all';
import { map, type Observable } from 'rxjs';
import { type CalendarEventEdit, type SubmittedCalendarEvent } from './calendar-writes.actions';
import { CalendarFacade } from './calendar.facade';

/** Sends what the queue holds. */
@Injectable({ providedIn: 'root' })
export class CalendarWritesService {
  private readonly api = inject(CalendarsApiService);

  constructor() {
    // Appointments that an earlier page has left unsent: the user is told what became of them on any page.
    inject(CalendarFacade);
  }

  /** The answer is left to be read later: one that cannot be read does not mean that the appointment was refused. */
  createEvent({ event }: SubmittedCalendarEvent): Observable<(() => CalendarEvent) | null> {
    return this.api
      .createEvent(event.authorId, toCalendarEventCreationDto(event))
      .pipe(map((dto: CalendarEventDetailsDTO | null) => dto && (() => fromCalendarEventDetailsDto(dto))));
  }

  updateEvent({
    calendarOwnerId,
    eventId,
    changes,
  }: CalendarEventEdit): Observable<{ event?: CalendarEvent }> {
    return this.api
      .updateEvent(calendarOwnerId, eventId, toCalendarEventUpdateDto(changes))
      .pipe(map((dto) => ({ event: readPart(dto, fromCalendarEventDetailsDto) })));
  }
}
