import { inject, Injectable } from '@angular/core';
import { type AbsenceNote } from '@kavo/model/users/absence-note';
import { Store } from '@ngrx/store';
import { map } from 'rxjs';
import { registerLate } from '../register-late';
import { AbsenceNotesActions } from './absence-notes.actions';
import { absenceNotesFeature } from './absence-notes.reducer';
import { provideAbsenceNotesStore } from './provide-absence-notes-store';

/** The signed-in user's own times away. */
@Injectable({ providedIn: 'root' })
export class AbsenceNoteFacade {
  private readonly store = inject(Store);

  readonly upcomingActorAbsenceNote$ = this.store.select(absenceNotesFeature.selectUpcomingAbsenceNote);
  readonly presentActorAbsenceNote$ = this.store.select(absenceNotesFeature.selectPresentAbsenceNote);
  readonly isExisting$ = this.upcomingActorAbsenceNote$.pipe(map((note) => !!note?.id));
  readonly state$ = this.store.select(absenceNotesFeature.selectAbsenceNotesLoadState);

  constructor() {
    registerLate(provideAbsenceNotesStore());
  }

  initActorAbsence(): void {
    this.store.dispatch(AbsenceNotesActions.getUserAbsenceNotes());
  }

  createAbsenceNote(absenceNote: AbsenceNote): void {
    this.store.dispatch(AbsenceNotesActions.createActorAbsenceNote({ absenceNote }));
  }

  updateAbsenceNote(absenceId: string, absenceNote: AbsenceNote): void {
    this.store.dispatch(AbsenceNotesActions.updateActorAbsenceNotes({ absenceId, absenceNote }));
  }

  deleteAbsenceNote(absenceId: string): void {
    this.store.dispatch(AbsenceNotesActions.deleteActorAbsenceNotes({ absenceId }));
  }
}
