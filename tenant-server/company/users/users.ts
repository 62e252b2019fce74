/*
 * Keeps a company's people, their sign-in names, absences and push devices in memory, and tells
 * everybody present when a person is added or changed. Once the store is set up, changes to a user
 * go through one private step that alters the record in place, stamps it and sends the update.
 * Absences are stored apart from people: the company's clock calls back at the start and end of
 * each, and the one in force is then put on the user.
 */
import { randomUUID } from 'node:crypto';
import { isDeepStrictEqual } from 'node:util';
import { type RealTimeUpdate } from '../../../src/core-api/real-time-update.dto';
import {
  type AbsenceDTO,
  type CurrentAbsenceDTO,
  type NotificationDeviceCreationDTO,
  type ShortProfilesDTO,
  type ShortProfilesRequestDTO,
  type UpdateUserProfileDTO,
  type UserCreationDTO,
  type UserDTO,
  type UserProfileDTO,
  type UsersPageDTO,
  type WriteAbsenceDTO,
} from '../../../src/core-api/users/users.dto';
import { refuseUnless } from '../../http/answer';
import { atStart } from '../at-start';
import { type Company } from '../company';
import { demoId } from '../demo-id';
import { pageOfPeople } from '../paging';
import { Records } from '../records';
import { crowd } from './crowd.demo';
import { ada, demoAbsences, demoAccounts, demoUsers } from './users.demo';

/**
 * The owner is added for the store's own use; absencesOf takes userId off again before absences go
 * out.
 */
type Absence = AbsenceDTO & { userId: string };

export class Users {
  private readonly users = new Records(
    'user',
    (user) => user.user_id,
    atStart([...demoUsers, ...crowd()], [ada]),
  );
  /** User ids, by the names under which people sign in: who was taken on later does so by the e-mail address. */
  private readonly accounts: Record<string, string> = { ...demoAccounts };
  private readonly absences = new Records<Absence>('absence', (absence) => absence.id);
  /** Where push messages would go, by push token. */
  private readonly devices = new Map<string, NotificationDeviceCreationDTO>();

  constructor(private readonly company: Company) {
    // The clock is read and given callbacks right here, so the company must have its clock before
    // it creates its users.
    const { clock } = company;
    const day = 24 * 60 * 60 * 1000;
    // Demo absences count in days from the company's present time: 0.5 is twelve hours ahead, -1
    // is a day ago.
    const inDays = (days: number) => new Date(clock.now().getTime() + days * day).toISOString();
    for (const { userId, from, to, description } of atStart(demoAbsences)) {
      const user = this.get(userId);
      this.plan(user, {
        id: demoId(`absence of ${userId}`),
        userId,
        start_date_time: inDays(from),
        end_date_time: inDays(to),
        description,
        mentions: [],
      });
      // Set directly and not through change, so that the starting state alters no last_modified
      // and sends no update.
      user.current_absence = this.currentAbsence(user);
    }
  }

  get(userId: string): UserDTO {
    return this.users.get(userId);
  }

  /** Refuses with 410 where somebody has left. */
  getPresent(userId: string): UserDTO {
    const user = this.get(userId);
    refuseUnless(!user.deleted, 410, `User ${userId} is deleted`);
    return user;
  }

  find(userId: string): UserDTO | undefined {
    return this.users.find(userId);
  }

  /** Who signs in under this name. */
  ofAccount(name: string): UserDTO | undefined {
    return this.find(this.accounts[name] ?? '');
  }

  /** The name under which somebody signs in. */
  accountOf({ user_id: userId }: UserDTO): string | undefined {
    return Object.keys(this.accounts).find((name) => this.accounts[name] === userId);
  }

  /** Everybody who still works here. */
  present(): UserDTO[] {
    return this.users.all().filter(({ deleted }) => !deleted);
  }

  page(query: URLSearchParams): UsersPageDTO {
    const isForChats = query.get('restriction') === 'CHAT';
    // People are filtered before paging, so a page is cut only from those who qualify.
    const people = this.present()
      .filter(({ can_interact_with_this_user: isOpen }) => isOpen || !isForChats)
      .map((user) => ({ short_user: user }));
    const { entries, cursor } = pageOfPeople(people, query);
    return { users: entries.map(({ short_user: user }) => user), cursor };
  }

  /** Those of the asked ones who changed since the asker last heard of them. */
  changed(lastChanges: ShortProfilesRequestDTO): ShortProfilesDTO {
    // An id that belongs to nobody yields an empty list, which flatMap drops, so it appears in
    // neither result.
    const known = Object.keys(lastChanges).flatMap((id) => this.find(id) ?? []);
    // The asker's times are in seconds, Date.parse gives milliseconds. With 1700 sent, a change at
    // 1700.5 seconds is reported, as 1700500 > 1700000; one at exactly 1700 is not. Those who have
    // left are named whatever time was sent.
    return {
      users: known.filter(
        ({ user_id: id, deleted, last_modified: change }) =>
          !deleted && Date.parse(change) > (lastChanges[id] ?? 0) * 1000,
      ),
      deleted_user_ids: known.filter(({ deleted }) => deleted).map(({ user_id: id }) => id),
    };
  }

  create(actor: UserDTO, { user_profile: profile = {}, ...user }: UserCreationDTO): UserDTO {
    refuseUnless(actor.system_role === 'ADMIN', 403, 'Only administrators take people on');
    // The order of the spread matters: a system_role in the request replaces 'USER', while the
    // fields after it, such as the id and the login status, can't be set by the request.
    const created = this.users.add({
      system_role: 'USER',
      ...user,
      user_id: randomUUID(),
      user_profile: profile,
      last_modified: this.company.clock.timestamp(),
      can_interact_with_this_user: true,
      login_status: 'NEVER_LOGGED_IN',
    });
    // ofAccount looks names up exactly as given, so a later sign-in has to arrive there with the
    // address in lower case.
    this.accounts[user.email.toLowerCase()] = created.user_id;
    this.tellAll({ type: 'UserDTO', action: 'CREATE', entity: created });
    return created;
  }

  /** A field that isn't sent is empty from then on. */
  changeProfile(actor: UserDTO, user: UserDTO, profile: UpdateUserProfileDTO): UserProfileDTO {
    // Compares the records themselves, not their ids, so a copy of the actor's own record would
    // not pass as the owner. Both checks come before the change, so a refused request leaves the
    // profile as it was.
    refuseUnless(actor === user || actor.system_role === 'ADMIN', 403, 'The profile is not yours');
    const picture = profile.profile_picture;
    refuseUnless(!picture || this.company.files.has(picture), 400, `There is no file ${picture}`);
    this.change(user, { user_profile: profile });
    return profile;
  }

  changeAccount(user: UserDTO, change: Pick<UserDTO, 'first_name' | 'last_name' | 'email'>): void {
    this.change(user, change);
  }

  /** From now on somebody looks after the tenant no more. */
  dismiss(user: UserDTO): void {
    this.change(user, { system_role: 'USER' });
  }

  reportSignIn(user: UserDTO): void {
    // Only the first sign-in is a change; later ones would otherwise stamp the record and send
    // everybody an update each time.
    if (user.login_status !== 'ALREADY_LOGGED_IN') {
      this.change(user, { login_status: 'ALREADY_LOGGED_IN' });
    }
  }

  /**
   * Sorted by start, earliest first, which currentAbsence relies on. With a time in after, only
   * absences that end later than it are kept; null keeps them all.
   */
  absencesOf({ user_id: userId }: UserDTO, after: string | null): AbsenceDTO[] {
    return this.absences
      .all()
      .filter((absence) => absence.userId === userId)
      .filter(({ end_date_time: end }) => after === null || Date.parse(end) > Date.parse(after))
      .sort((one, other) => Date.parse(one.start_date_time) - Date.parse(other.start_date_time))
      .map(({ userId: _, ...absence }) => absence);
  }

  /** Creates it, or changes the one with this id. */
  writeAbsence(user: UserDTO, absence: WriteAbsenceDTO, id: string = randomUUID()): Pick<AbsenceDTO, 'id'> {
    const { start_date_time: start, end_date_time: end, description } = absence;
    const from = start ?? this.company.clock.timestamp();
    // An end equal to the start is refused too, and so is a date that can't be parsed, since any
    // comparison with NaN is false.
    refuseUnless(Date.parse(from) < Date.parse(end), 400, 'An absence ends after its start');
    this.plan(user, {
      ...absence,
      id,
      userId: user.user_id,
      start_date_time: from,
      description: description ?? '',
    });
    this.showAbsence(user);
    return { id };
  }

  changeAbsence(user: UserDTO, id: string, absence: WriteAbsenceDTO): void {
    // Must come first: writeAbsence stores the absence under the given user, so without this check
    // somebody could take over another's absence by its id.
    this.refuseStranger(user, id);
    this.writeAbsence(user, absence, id);
  }

  deleteAbsence(user: UserDTO, id: string): void {
    this.refuseStranger(user, id);
    this.absences.delete(id);
    this.showAbsence(user);
  }

  addDevice(device: NotificationDeviceCreationDTO): NotificationDeviceCreationDTO {
    // A token registered again replaces its earlier entry.
    this.devices.set(device.notification_token, device);
    return device;
  }

  removeDevice(notificationToken: string): void {
    this.devices.delete(notificationToken);
  }

  private plan(user: UserDTO, absence: Absence): void {
    this.absences.add(absence);
    for (const date of [absence.start_date_time, absence.end_date_time]) {
      // Callbacks are not withdrawn when an absence is changed or deleted. That does no harm,
      // because showAbsence works out the present state anew and does nothing if it is already
      // shown.
      this.company.clock.at(date, () => this.showAbsence(user));
    }
  }

  private refuseStranger(user: UserDTO, absenceId: string): void {
    refuseUnless(this.absences.get(absenceId).userId === user.user_id, 403, 'The absence is not yours');
  }

  /** Everybody sees who is away, from the start of the absence to its end. */
  private showAbsence(user: UserDTO): void {
    const absence = this.currentAbsence(user);
    // Compared by content, as currentAbsence builds a new object each time. A user without the
    // field counts as having null, so no update is sent for that difference.
    if (!isDeepStrictEqual(absence, user.current_absence ?? null)) {
      this.change(user, { current_absence: absence });
    }
  }

  private currentAbsence(user: UserDTO): CurrentAbsenceDTO | null {
    const now = this.company.clock.now().getTime();
    const [next] = this.absencesOf(user, this.company.clock.timestamp());
    // Ended absences are already filtered out and the rest are sorted by start, so if the first
    // has not begun, none has. One from 9:00 to 11:00 shows at exactly 9:00 and no longer at
    // 11:00. Where two overlap, the one that started earlier shows until it ends.
    if (!next || Date.parse(next.start_date_time) > now) {
      return null;
    }
    const { id: _, ...absence } = next;
    return absence;
  }

  private change(user: UserDTO, change: Partial<UserDTO>): void {
    // Alters the given object itself, so callers must pass the stored record. The stamp comes last
    // and wins over a last_modified in the change; changed compares against it.
    Object.assign(user, change, { last_modified: this.company.clock.timestamp() });
    this.tellAll({ type: 'UserDTO', action: 'UPDATE', entity: user });
  }

  private tellAll(update: RealTimeUpdate): void {
    // The receivers are worked out at the time of sending, so somebody just created is told as
    // well.
    this.company.tell(
      this.present().map(({ user_id: id }) => id),
      update,
    );
  }
}
