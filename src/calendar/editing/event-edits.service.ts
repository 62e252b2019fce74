import { inject, Injectable } from '@angular/core';
import { type Edit, SentEdits } from '@kavo/content/editors/sent-edits';
import { type AttachmentFile } from '@kavo/model/attachments/attachment';
import { type CalendarEvent, type CalendarTimeRange } from '@kavo/model/calendar/calendar-event';
import { eventTitleText } from '@kavo/model/calendar/event-title';
import { type FormattedText, hasBodyContent } from '@kavo/model/rich-text/formatted-body';
import { CalendarActions } from '@kavo/store/calendar/calendar.actions';
import { CalendarFacade } from '@kavo/store/calendar/calendar.facade';
import { Actions, ofType } from '@ngrx/effects';
import { map } from 'rxjs';
import { changeTitle } from './change-title';

/** What the organizer changes of an appointment. */
export interface EventContent {
  /** As text. */
  title: string;
  body: FormattedText;
  attachments: readonly AttachmentFile[];
  timeRange: CalendarTimeRange;
}

export function toEventContent(event: CalendarEvent): EventContent {
  const { title, body = '', formattedBody, attachments } = event;
  const { isAllDay, startDate, startTime, endDate, endTime } = event;
  return {
    title: eventTitleText(title),
    body: { text: body, ops: formattedBody },
    attachments: attachments.map(({ file }) => file),
    timeRange: { isAllDay, startDate, startTime, endDate, endTime },
  };
}

/** What was changed in the dialogs for existing appointments. */
@Injectable({ providedIn: 'root' })
export class EventEdits extends SentEdits<EventContent> {
  private readonly calendar = inject(CalendarFacade);

  constructor() {
    const actions$ = inject(Actions);
    super(
      actions$.pipe(
        ofType(CalendarActions.calendarEventUpdated),
        map(({ event }) => event.id),
      ),
      inject(CalendarFacade).refusedChanges$.pipe(map(({ eventId }) => eventId)),
    );
  }

  send({ id, authorId, title }: CalendarEvent, edit: Edit<EventContent>): void {
    const { title: text, body, attachments, timeRange } = edit.written;
    this.add(id, edit);
    this.calendar.updateCalendarEvent(authorId, id, {
      title: changeTitle(title, text),
      body: body.text,
      formattedBody: hasBodyContent(body) ? body.ops : undefined,
      attachments: [...attachments],
      ...timeRange,
    });
  }
}
