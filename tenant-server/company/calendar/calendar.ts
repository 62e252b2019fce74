/*
 * Keeps the events of a company and answers what the routes ask about them. Reading a single event
 * goes through `eventFor`, which lets in those who are invited, and changing one goes through
 * `eventOf`, which lets in the organizer alone. A change is made to the records first and told to
 * the people concerned afterwards, so the news carry the new state.
 */
import {
  type CalendarEventCreationDTO,
  type CalendarEventDetailsDTO,
  type CalendarEventParticipantsPageDTO,
  type CalendarEventParticipantUpdateDTO,
  type CalendarEventUpdateDTO,
} from '../../../src/core-api/calendars/calendars.dto';
import { type NotificationContentDTO } from '../../../src/core-api/content/content.dto';
import { type RealTimeChangeKind } from '../../../src/core-api/real-time-update.dto';
import { type UserDTO } from '../../../src/core-api/users/users.dto';
import { refuseUnless } from '../../http/answer';
import { atStart } from '../at-start';
import { type Company } from '../company';
import { daysFrom } from '../days';
import { pageOfPeople } from '../paging';
import { Records } from '../records';
import { type CalendarEvent, contentOf, daysOf, isDay, isTimeZone, peopleOf, viewOf } from './calendar-event';
import { demoEvents } from './calendar.demo';

/** Everybody has one calendar: with the own events and those to which others invited. */
export class Calendar {
  private readonly events: Records<CalendarEvent>;

  constructor(private readonly company: Company) {
    // The demo events are dated from the company's own clock, so they move along with its present
    // day.
    const days = daysFrom(company.clock.now());
    this.events = new Records('event', (event) => event.event_id, atStart(demoEvents(days)));
  }

  /** Those that touch the days from `startDate` to `endDate`, as the time zone counts them. */
  between({ user_id: userId }: UserDTO, query: URLSearchParams): CalendarEventDetailsDTO[] {
    // A missing parameter becomes an empty text, so the check below has three texts to judge.
    const [timeZone = '', first = '', last = ''] = ['timeZone', 'startDate', 'endDate'].map(
      (name) => query.get(name) ?? '',
    );
    refuseUnless([first, last].every(isDay) && isTimeZone(timeZone), 400, 'The days are not readable');
    return this.events
      .all()
      .filter((event) => peopleOf(event).includes(userId))
      .filter(({ time_slot: slot }) => {
        const [start, end] = daysOf(slot, timeZone);
        // Two ranges touch if neither begins after the other ends, and both ends count. Days are
        // compared as text, which works for the form 2031-03-10: an event on that day is found
        // from 2031-03-09 to 2031-03-10, but not from 2031-03-11 on.
        return start <= last && end >= first;
      })
      .sort((one, other) => Date.parse(one.time_slot.start) - Date.parse(other.time_slot.start))
      .map(viewOf);
  }

  event(actor: UserDTO, eventId: string): CalendarEventDetailsDTO {
    return viewOf(this.eventFor(actor, eventId));
  }

  /** The client names the event, so that one written without a connection has its id from the start. */
  create({ user_id: ownerId }: UserDTO, creation: CalendarEventCreationDTO): CalendarEventDetailsDTO {
    const { client_content_id: clientId, participants, group_ids: groupIds } = creation;
    const id = this.company.idFor(clientId);
    // A creation that is sent again gets the event of the first time. The block doesn't run again,
    // so the event neither conflicts with its own id nor is announced twice.
    const event = this.events.once(clientId, () => {
      refuseUnless(!this.events.find(id), 409, `There is an event ${id} already`);
      const members = groupIds.flatMap((groupId) => this.company.groups.memberIds(groupId));
      // Somebody who is invited by name and through a group, or through two groups, is listed
      // once.
      const userIds = [...new Set([...participants, ...members])];
      const written = this.events.add({
        event_id: id,
        owner_id: ownerId,
        created_at: this.company.clock.timestamp(),
        ...contentOf(creation),
        participants: userIds.map((userId) => this.company.users.get(userId).user_id),
      });
      this.tell(written, 'CREATE');
      return written;
    });
    return viewOf(event);
  }

  change(actor: UserDTO, eventId: string, changes: CalendarEventUpdateDTO): CalendarEventDetailsDTO {
    const event = this.eventOf(actor, eventId);
    // Changes the stored record in place, so there is nothing to put back.
    Object.assign(event, contentOf(changes), { updated_at: this.company.clock.timestamp() });
    this.tell(event, 'UPDATE');
    return viewOf(event);
  }

  delete(actor: UserDTO, eventId: string): CalendarEventDetailsDTO {
    const event = this.eventOf(actor, eventId);
    // The event was fetched before this, because the news and the answer still need its people and
    // content when the record is gone.
    this.events.delete(eventId);
    this.tell(event, 'DELETE');
    return viewOf(event);
  }

  participants(actor: UserDTO, eventId: string, query: URLSearchParams): CalendarEventParticipantsPageDTO {
    // The users are looked up before paging, since the search in the query goes by their names.
    const people = this.eventFor(actor, eventId).participants.map((userId) => ({
      short_user: this.company.users.get(userId),
    }));
    const { entries: participants, cursor } = pageOfPeople(people, query);
    return { participants, cursor };
  }

  changeParticipants(
    actor: UserDTO,
    eventId: string,
    { participant_updates: updates }: CalendarEventParticipantUpdateDTO,
  ): CalendarEventDetailsDTO {
    const event = this.eventOf(actor, eventId);
    // Has to be read before the participants change, as the news depend on who was there.
    const former = peopleOf(event);
    // `ADD` for somebody who is already a participant has no effect; otherwise they would be
    // listed twice.
    const added = Object.keys(updates)
      .map((userId) => this.company.users.get(userId).user_id)
      .filter((userId) => updates[userId] === 'ADD' && !event.participants.includes(userId));
    // Assigns a new list instead of changing the old one, which leaves `former` as it was.
    event.participants = [...event.participants.filter((userId) => updates[userId] !== 'REMOVE'), ...added];

    const people = peopleOf(event);
    const isNew = (userId: string) => !former.includes(userId);
    // The same step looks different to three groups. With Ada, Ben and Deniz before, Ben removed
    // and Carla added, Ben hears of a deletion, Carla of a creation, and Ada and Deniz of an
    // update.
    this.tell(
      event,
      'DELETE',
      former.filter((userId) => !people.includes(userId)),
    );
    this.tell(event, 'CREATE', people.filter(isNew));
    this.tell(
      event,
      'UPDATE',
      people.filter((userId) => !isNew(userId)),
    );
    return viewOf(event);
  }

  /**
   * The organizer counts as the author, whoever of the invited asks.
   */
  notification(actor: UserDTO, eventId: string): NotificationContentDTO {
    const { owner_id: ownerId, title, attachments } = this.eventFor(actor, eventId);
    return this.company.content.by(ownerId, title, attachments);
  }

  /** Refuses people who aren't invited. */
  private eventFor({ user_id: userId }: UserDTO, eventId: string): CalendarEvent {
    const event = this.events.get(eventId);
    refuseUnless(peopleOf(event).includes(userId), 403, 'You are not invited');
    return event;
  }

  /** Refuses everybody but the organizer. */
  private eventOf({ user_id: userId }: UserDTO, eventId: string): CalendarEvent {
    const event = this.events.get(eventId);
    refuseUnless(event.owner_id === userId, 403, 'Only its organizer may change an event');
    return event;
  }

  /**
   * Without `userIds` it goes to the people whom the event has at the time of the call. People who
   * were just removed are no longer among them and have to be named.
   */
  private tell(event: CalendarEvent, action: RealTimeChangeKind, userIds = peopleOf(event)): void {
    this.company.tell(userIds, { type: 'CalendarEventDetailsDTO', action, entity: viewOf(event) });
  }
}
