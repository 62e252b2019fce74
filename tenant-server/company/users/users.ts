import { randomUUID } from 'node:crypto';
import { isDeepStrictEqual } from 'node:util';
import {
  type AbsenceDTO,
  type CurrentAbsenceDTO,
  type NotificationDeviceCreationDTO,
  type ShortProfilesDTO,
  type ShortProfilesRequestDTO,
  type UpdateUserProfileDTO,
  type UserDTO,
  type UserProfileDTO,
  type UsersPageDTO,
  type WriteAbsenceDTO,
} from '../../../src/core-api/users/users.dto';
import { refuseUnless } from '../../http/answer';
import { type Company } from '../company';
import { pageOfPeople } from '../paging';
import { Records } from '../records';
import { demoAccounts, demoUsers } from './users.demo';

type Absence = AbsenceDTO & { userId: string };

export class Users {
  private readonly users = new Records('user', (user) => user.user_id, demoUsers);
  private readonly absences = new Records<Absence>('absence', (absence) => absence.id);
  /** Where push messages would go, by push token. */
  private readonly devices = new Map<string, NotificationDeviceCreationDTO>();

  constructor(private readonly company: Company) {}

  get(userId: string): UserDTO {
    return this.users.get(userId);
  }

  find(userId: string): UserDTO | undefined {
    return this.users.find(userId);
  }

  /** Who signs in under this name. */
  ofAccount(name: string): UserDTO | undefined {
    return this.find(demoAccounts[name] ?? '');
  }

  /** Everybody who still works here. */
  present(): UserDTO[] {
    return this.users.all().filter(({ deleted }) => !deleted);
  }

  page(query: URLSearchParams): UsersPageDTO {
    const people = this.present().map((user) => ({ short_user: user }));
    const { entries, cursor } = pageOfPeople(people, query);
    return { users: entries.map(({ short_user: user }) => user), cursor };
  }

  /** Those of the asked ones who changed since the asker last heard of them. */
  changed(lastChanges: ShortProfilesRequestDTO): ShortProfilesDTO {
    const known = Object.keys(lastChanges).flatMap((id) => this.find(id) ?? []);
    return {
      users: known.filter(
        ({ user_id: id, deleted, last_modified: change }) =>
          !deleted && Math.floor(Date.parse(change) / 1000) > (lastChanges[id] ?? 0),
      ),
      deleted_user_ids: known.filter(({ deleted }) => deleted).map(({ user_id: id }) => id),
    };
  }

  changeProfile(user: UserDTO, profile: UpdateUserProfileDTO): UserProfileDTO {
    this.change(user, { user_profile: profile });
    return profile;
  }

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
    refuseUnless(Date.parse(from) < Date.parse(end), 400, 'An absence ends after its start');
    this.absences.add({
      ...absence,
      id,
      userId: user.user_id,
      start_date_time: from,
      description: description ?? '',
    });
    this.showAbsence(user);
    this.company.clock.at(from, () => this.showAbsence(user));
    this.company.clock.at(end, () => this.showAbsence(user));
    return { id };
  }

  changeAbsence(user: UserDTO, id: string, absence: WriteAbsenceDTO): void {
    this.refuseStranger(user, id);
    this.writeAbsence(user, absence, id);
  }

  deleteAbsence(user: UserDTO, id: string): void {
    this.refuseStranger(user, id);
    this.absences.delete(id);
    this.showAbsence(user);
  }

  addDevice(device: NotificationDeviceCreationDTO): NotificationDeviceCreationDTO {
    this.devices.set(device.notification_token, device);
    return device;
  }

  removeDevice(notificationToken: string): void {
    this.devices.delete(notificationToken);
  }

  private refuseStranger(user: UserDTO, absenceId: string): void {
    refuseUnless(this.absences.get(absenceId).userId === user.user_id, 403, 'The absence is not yours');
  }

  /** Everybody sees who is away, from the start of the absence to its end. */
  private showAbsence(user: UserDTO): void {
    const absence = this.currentAbsence(user);
    if (!isDeepStrictEqual(absence, user.current_absence ?? null)) {
      this.change(user, { current_absence: absence });
    }
  }

  private currentAbsence(user: UserDTO): CurrentAbsenceDTO | null {
    const now = this.company.clock.now().getTime();
    const [next] = this.absencesOf(user, this.company.clock.timestamp());
    if (!next || Date.parse(next.start_date_time) > now) {
      return null;
    }
    const { id: _, ...absence } = next;
    return absence;
  }

  private change(user: UserDTO, change: Partial<UserDTO>): void {
    Object.assign(user, change, { last_modified: this.company.clock.timestamp() });
    this.company.tell(
      this.present().map(({ user_id: id }) => id),
      { type: 'UserDTO', action: 'UPDATE', entity: user },
    );
  }
}
