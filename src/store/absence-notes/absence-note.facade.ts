import { inject, Injectable } from '@angular/core';
import { RefusedWrites } from '@kavo/core/pending-writes/refused-writes';
import { type AbsenceNote } from '@kavo/model/users/absence-note';
import { generateUuid } from '@kavo/platform/text/uuid';
import { Store } from '@ngrx/store';
import { combineLatest, map, type Observable } from 'rxjs';
import { registerLate } from '../register-late';
import { AbsenceNotesActions, type SubmittedAbsenceNote } from './absence-notes.actions';
import { absenceNotesFeature } from './absence-notes.reducer';
import { provideAbsenceNotesStore } from './provide-absence-notes-store';

/** The signed-in user's own times away. */
@Injectable({ providedIn: 'root' })
export class AbsenceNoteFacade {
  private readonly store = inject(Store);
  private readonly refused = inject(RefusedWrites);

  readonly upcomingActorAbsenceNote$ = this.store.select(absenceNotesFeature.selectUpcomingAbsenceNote);
  readonly presentActorAbsenceNote$ = this.store.select(absenceNotesFeature.selectPresentAbsenceNote);
  readonly isExisting$ = this.upcomingActorAbsenceNote$.pipe(map((note) => !!note?.id));
  readonly state$ = this.store.select(absenceNotesFeature.selectAbsenceNotesLoadState);

  /** One that the server would not take, until a dialog is done with it. */
  readonly refusedNote$: Observable<SubmittedAbsenceNote | undefined> = combineLatest([
    this.refused.list$(AbsenceNotesActions.createActorAbsenceNote),
    this.refused.list$(AbsenceNotesActions.updateActorAbsenceNotes),
  ]).pipe(map(([[created], [updated]]) => created ?? updated));

  constructor() {
    registerLate(provideAbsenceNotesStore());
  }

  initActorAbsence(): void {
    this.store.dispatch(AbsenceNotesActions.getUserAbsenceNotes());
  }

  createAbsenceNote(absenceNote: AbsenceNote): void {
    this.store.dispatch(
      AbsenceNotesActions.createActorAbsenceNote({ absenceNote, clientMessageId: generateUuid() }),
    );
  }

  updateAbsenceNote(absenceId: string, absenceNote: AbsenceNote): void {
    this.store.dispatch(
      AbsenceNotesActions.updateActorAbsenceNotes({
        absenceId,
        absenceNote,
        clientMessageId: generateUuid(),
      }),
    );
  }

  deleteAbsenceNote(absenceId: string): void {
    this.store.dispatch(AbsenceNotesActions.deleteActorAbsenceNotes({ absenceId }));
  }

  /** `show` puts it into a dialog, and ends with that; it answers whether there was room. Of several tabs one does so. */
  giveBack({ clientMessageId }: SubmittedAbsenceNote, show: () => Promise<boolean>): void {
    void this.refused.giveBack(clientMessageId, show);
  }
}
