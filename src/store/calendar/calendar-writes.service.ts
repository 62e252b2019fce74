import { inject, Injectable } from '@angular/core';
import { CalendarsApiService } from '@kavo/core-api/calendars/calendars-api.service';
import { type CalendarEventDetailsDTO } from '@kavo/core-api/calendars/calendars.dto';
import { type CalendarEvent } from '@kavo/model/calendar/calendar-event';
import { fromCalendarEventDetailsDto } from '@kavo/model/calendar/calendar-event.mapper';
import {
  toCalendarEventCreationDto,
  toCalendarEventUpdateDto,
  withEventEdit,
} from '@kavo/model/calendar/calendar-event.requests';
import { readHere } from '@kavo/model/calendar/time-slot';
import { readPart } from '@kavo/model/read-all';
import { map, type Observable, switchMap } from 'rxjs';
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
      .createEvent(event.authorId, toCalendarEventCreationDto(readHere(event)))
      .pipe(map((dto: CalendarEventDetailsDTO | null) => dto && (() => fromCalendarEventDetailsDto(dto))));
  }

  /** It may have waited long: what the organizer has changed elsewhere since stays. */
  updateEvent({
    calendarOwnerId,
    eventId,
    ...edit
  }: CalendarEventEdit): Observable<{ event?: CalendarEvent }> {
    return this.api.getEvent(calendarOwnerId, eventId).pipe(
      map((dto) => readPart(dto, fromCalendarEventDetailsDto)),
      map((newest) => (newest ? withEventEdit(newest, edit) : readHere(edit.changes))),
      switchMap((changes) =>
        this.api.updateEvent(calendarOwnerId, eventId, toCalendarEventUpdateDto(changes)),
      ),
      map((dto) => ({ event: readPart(dto, fromCalendarEventDetailsDto) })),
    );
  }
}
