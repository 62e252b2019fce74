import { inject, Injectable } from '@angular/core';
import { CalendarsApiService } from '@kavo/core-api/calendars/calendars-api.service';
import { type CalendarEventDetailsDTO } from '@kavo/core-api/calendars/calendars.dto';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type CalendarEvent } from '@kavo/model/calendar/calendar-event';
import { fromCalendarEventDetailsDto } from '@kavo/model/calendar/calendar-event.mapper';
import {
  toCalendarEventCreationDto,
  toCalendarEventUpdateDto,
  withEventEdit,
} from '@kavo/model/calendar/calendar-event.requests';
import { readHere } from '@kavo/model/calendar/time-slot';
import { readPart } from '@kavo/model/read-all';
import { Store } from '@ngrx/store';
import { map, type Observable, switchMap } from 'rxjs';
import { newest } from '../newest';
import { type CalendarEventEdit, type SubmittedCalendarEvent } from './calendar-writes.actions';
import { CalendarFacade } from './calendar.facade';
import { calendarFeature } from './calendar.reducer';

/** Sends what the queue holds. */
@Injectable({ providedIn: 'root' })
export class CalendarWritesService {
  private readonly api = inject(CalendarsApiService);
  private readonly events = inject(Store).selectSignal(calendarFeature.selectEntities);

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
    const held = () => this.events()[eventId];
    const read = map((dto: CalendarEventDetailsDTO) => readPart(dto, fromCalendarEventDetailsDto));
    return newest(held, this.api.getEvent(calendarOwnerId, eventId).pipe(read)).pipe(
      map((event) => toCalendarEventUpdateDto(event ? withEventEdit(event, edit) : readHere(edit.changes))),
      switchMap((dto) => newest(held, this.api.updateEvent(calendarOwnerId, eventId, dto).pipe(read))),
      map((event) => ({ event })),
    );
  }

  deleteEvent(eventId: string): Observable<CalendarEventDetailsDTO> {
    return this.api.deleteEvent(currentActor.id ?? '', eventId);
  }
}
