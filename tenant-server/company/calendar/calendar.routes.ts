/*
 * Connects the HTTP endpoints of a calendar with the methods of `company.calendar` and puts one
 * check in front of them. The handlers merely hand on the actor, the event id, the query or the
 * body; whether somebody may see or change a single event is decided in the calendar. The check
 * compares the owner in the path with the actor and refuses with 403 if they differ.
 */
import {
  type CalendarEventDetailsDTO,
  type CalendarEventParticipantsPageDTO,
} from '../../../src/core-api/calendars/calendars.dto';
import { refuseUnless } from '../../http/answer';
import { guarded, routes } from '../../http/routes';

/**
 * No handler looks at `ownerId`. Without the check below, a request with somebody else's id would
 * be answered from the actor's own calendar.
 */
const calendar = routes({
  'GET /api/v1/calendars/{ownerId}': ({ actor, query, company }): CalendarEventDetailsDTO[] =>
    company.calendar.between(actor, query),
  'POST /api/v1/calendars/{ownerId}': ({ actor, body, company }): CalendarEventDetailsDTO =>
    company.calendar.create(actor, body()),

  'GET /api/v1/calendars/{ownerId}/{eventId}': ({ actor, params, company }): CalendarEventDetailsDTO =>
    company.calendar.event(actor, params.eventId),
  'PATCH /api/v1/calendars/{ownerId}/{eventId}': ({
    actor,
    params,
    body,
    company,
  }): CalendarEventDetailsDTO => company.calendar.change(actor, params.eventId, body()),
  'DELETE /api/v1/calendars/{ownerId}/{eventId}': ({ actor, params, company }): CalendarEventDetailsDTO =>
    company.calendar.delete(actor, params.eventId),

  'GET /api/v1/calendars/{ownerId}/{eventId}/participants': ({
    actor,
    params,
    query,
    company,
  }): CalendarEventParticipantsPageDTO => company.calendar.participants(actor, params.eventId, query),
  'PATCH /api/v1/calendars/{ownerId}/{eventId}/participants': ({
    actor,
    params,
    body,
    company,
  }): CalendarEventDetailsDTO => company.calendar.changeParticipants(actor, params.eventId, body()),
});

/** Nobody opens another person's calendar. */
export const calendarRoutes = guarded(calendar, ({ actor, params }): void =>
  refuseUnless(params['ownerId'] === actor.user_id, 403, 'The calendar is not yours'),
);
