import { provideRealTimeStore } from '@kavo/real-time/provide-real-time-store';
import { provideAbsenceNotesStore } from '@kavo/store/absence-notes/provide-absence-notes-store';
import { provideGroupsStore } from '@kavo/store/groups/provide-groups-store';
import { provideLayoutStore } from '@kavo/store/layout/provide-layout-store';
import { provideUsersStore } from '@kavo/store/users/provide-users-store';

/** The state of the feature areas and what keeps it up to date; it exists only for a signed-in user. */
export const shellProviders = [
  provideLayoutStore(),
  provideUsersStore(),
  provideGroupsStore(),
  provideAbsenceNotesStore(),
  provideRealTimeStore(),
];
