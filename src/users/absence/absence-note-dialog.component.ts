import { ChangeDetectionStrategy, Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import {
  type AbstractControl,
  FormControl,
  FormGroup,
  ReactiveFormsModule,
  type ValidatorFn,
  Validators,
} from '@angular/forms';
import { MentionsFacade } from '@kavo/content/mentions/mentions.facade';
import { PlaintextMentionConversionService } from '@kavo/content/mentions/plaintext-mention-conversion.service';
import { RichTextEditorFormComponent } from '@kavo/content/mentions/rich-text-editor-form.component';
import { type WrittenText } from '@kavo/content/mentions/written-text';
import { type MentionText } from '@kavo/model/mentions/mention';
import { firstDayOf, lastDayOf } from '@kavo/model/users/absence-days';
import { type AbsenceNote } from '@kavo/model/users/absence-note';
import { charactersOf } from '@kavo/platform/text/characters';
import { AbsenceNoteFacade } from '@kavo/store/absence-notes/absence-note.facade';
import { type SubmittedAbsenceNote } from '@kavo/store/absence-notes/absence-notes.actions';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { askBeforeLeaving } from '@kavo/ui/dialogs/ask-before-leaving';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { DialogPageComponent } from '@kavo/ui/frame/dialog-page.component';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { DatePickerComponent } from '@kavo/ui/inputs/date/date-picker.component';
import { differenceInCalendarDays, endOfDay, isSameDay, max, startOfDay, startOfToday } from 'date-fns';
import { filter, map, switchMap, take, tap } from 'rxjs';

const MAX_LENGTH = 200;
/** Absences may lie as far away as people like. */
const FIRST_DAY = new Date(1970, 0, 1);
const LAST_DAY = new Date(9999, 11, 31);

/** Where people say that they are away, from when to when, and who answers for them. */
@Component({
  selector: 'kavo-absence-note-dialog',
  imports: [
    DatePickerComponent,
    DialogPageComponent,
    IconComponent,
    ReactiveFormsModule,
    RichTextEditorFormComponent,
    SpinnerComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-dialog-page
      title="kavoWeb.profile.absenceNoteTitle"
      action="PROFILE.save"
      [canAct]="formGroup.valid"
      [isBusy]="isLoading() ?? false"
      (act)="onSave()"
      (keydown.meta.enter)="triggerOnSave()"
    >
      @if (!isFilled()) {
        <kavo-spinner [diameter]="36" [strokeWidth]="4" />
      }
      <form class="form" autocomplete="off" [hidden]="!isFilled()" [formGroup]="formGroup">
        <div class="dates">
          <kavo-date-picker
            label="FORM.startdate.label"
            formControlName="startDateTime"
            [minDate]="firstDay"
            [maxDate]="lastDay"
          />
          <kavo-date-picker
            label="FORM.enddate.label"
            formControlName="endDateTime"
            [minDate]="minEndDate()"
            [maxDate]="lastDay"
          />
        </div>
        <kavo-rich-text-editor-form
          label="kavoWeb.profile.absenceNoteDescriptionLabel"
          formControlName="description"
          [mentionsEnabled]="true"
          [maxLength]="maxLength"
        >
          <small class="counter num">{{ descriptionLength() }} / {{ maxLength }}</small>
        </kavo-rich-text-editor-form>
        <p class="info">{{ 'kavoWeb.profile.absenceNoteInfoText' | translate }}</p>
        <button
          type="button"
          class="btn text danger"
          [disabled]="isLoading() || !note()?.id"
          (click)="onDelete()"
        >
          <kavo-icon name="delete" />{{ 'kavoWeb.profile.absenceNoteDelete' | translate }}
        </button>
      </form>
    </kavo-dialog-page>
  `,
  styles: `
    kavo-spinner {
      margin: 24px auto;
    }

    .dates {
      display: flex;
      flex-wrap: wrap;
      gap: 20px;
      margin-bottom: 20px;

      > * {
        flex: 1 0 200px;
      }
    }

    .counter {
      text-align: end;
    }

    .info {
      margin-block: 12px 16px;
      color: var(--text-medium);
      font: var(--font-small);
      text-wrap: pretty;
    }

    .danger {
      margin-inline-start: -12px;
      text-align: start;
    }
  `,
  providers: [{ provide: MentionsFacade, useExisting: UsersFacade }],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AbsenceNoteDialogComponent {
  private readonly dialog = inject(DialogReference);
  private readonly dialogs = inject(DialogService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly notes = inject(AbsenceNoteFacade);
  private readonly conversion = inject(PlaintextMentionConversionService);

  protected readonly maxLength = MAX_LENGTH;
  protected readonly firstDay = FIRST_DAY;
  protected readonly lastDay = LAST_DAY;
  protected readonly formGroup = new FormGroup({
    startDateTime: new FormControl<Date | null>(startOfToday(), Validators.required),
    endDateTime: new FormControl<Date | null>(startOfToday(), Validators.required),
    description: new FormControl<MentionText | WrittenText | null>(null, isTooLong),
  });

  /** Not while it is still being loaded, or a former change is on its way. */
  protected readonly isFilled = signal(false);
  /** Whether the form was filled with what the server would not take. */
  private isRefused = false;
  /** The one that is edited; without it a new one is made. */
  protected readonly note = toSignal(this.notes.upcomingActorAbsenceNote$);
  protected readonly isLoading = toSignal(this.notes.state$.pipe(map((state) => state !== 'ready')));
  private readonly start$ = this.formGroup.controls.startDateTime.valueChanges;
  protected readonly minEndDate = toSignal(this.start$.pipe(map(getMinEndDate)), {
    initialValue: getMinEndDate(null),
  });
  private readonly description = toSignal(this.formGroup.controls.description.valueChanges);
  /** Line breaks don't count. */
  protected readonly descriptionLength = computed(
    () => charactersOf((this.description()?.text ?? '').replace(/\n/g, '')).length,
  );

  constructor() {
    askBeforeLeaving(() => this.isChanged(), {
      question: {
        contentText: 'PROFILE.ignoreEdit.text',
        confirmButtonText: 'PROFILE.ignoreEdit.confirm',
      },
    });
    this.start$.pipe(takeUntilDestroyed()).subscribe((start) => this.updateEndDate(start));
    this.notes.state$
      .pipe(
        tap((state) => (state === 'ready' ? this.formGroup.enable() : this.formGroup.disable())),
        filter((state) => state === 'ready'),
        switchMap(() => this.notes.upcomingActorAbsenceNote$.pipe(take(1))),
        tap((note) => note?.endDateTime && !this.isRefused && this.fill(note)),
        tap(() => this.isFilled.set(true)),
        switchMap(() => this.notes.refusedNote$),
        filter((refused) => refused !== undefined),
        takeUntilDestroyed(),
      )
      .subscribe((refused) => this.notes.giveBack(refused, () => this.takeBack(refused)));
    this.notes.state$
      .pipe(
        take(1),
        filter((state) => state === 'initial'),
      )
      .subscribe(() => this.notes.initActorAbsence());
  }

  /** What becomes of it is told by a message, which may take as long as the network is away. */
  protected onSave(): void {
    const { startDateTime: start, endDateTime: end } = this.formGroup.getRawValue();
    if (!start || !end) {
      return;
    }
    const { text: description, mentions } = this.getDescription();
    const { id, startDateTime: planned, endDateTime: ending } = this.note() ?? {};
    // Whoever has travelled since, and changes only the text, is away for the same hours.
    const isSameStart = !!planned && isSameDay(firstDayOf(planned), start);
    const isSameEnd = !!ending && isSameDay(lastDayOf(ending), end);
    const note: AbsenceNote = {
      startDateTime: isSameStart ? planned : startOfDay(start).toISOString(),
      endDateTime: isSameEnd ? ending : endOfDay(end).toISOString(),
      description,
      mentions,
    };
    // In the same words and as long as before, it has been moved to other days to come: what begins today is an illness, for
    // which the words are right as well. A single day without words is just another one.
    const nights = differenceInCalendarDays(end, start);
    const isMoved =
      start > endOfDay(new Date()) &&
      !this.isReworded() &&
      (!!description || nights > 0) &&
      !!planned &&
      !!ending &&
      nights === differenceInCalendarDays(lastDayOf(ending), firstDayOf(planned));
    // Whoever is ill before a planned leave is still away then.
    const isBeforePlanned = !!planned && end < firstDayOf(planned) && !isMoved;
    // Whoever enters the next leave while they are away is still away now. A note without a start has begun.
    const isAfterCurrent =
      !!ending && start > lastDayOf(ending) && (!planned || firstDayOf(planned) <= new Date());
    if (id && !isBeforePlanned && !isAfterCurrent) {
      this.notes.updateAbsenceNote(id, note);
    } else {
      this.notes.createAbsenceNote(note);
    }
    this.dialog.close();
  }

  protected triggerOnSave(): void {
    if (this.formGroup.valid) {
      this.onSave();
    }
  }

  protected onDelete(): void {
    const id = this.note()?.id;
    if (!id) {
      return;
    }
    this.dialogs
      .confirm$({
        contentText: 'kavoWeb.profile.absenceNoteAskConfirmDelete',
        confirmButtonText: 'kavoWeb.profile.absenceNoteConfirmDelete',
      })
      .subscribe((isConfirmed) => {
        if (isConfirmed) {
          this.notes.deleteAbsenceNote(id);
          this.dialog.close();
        }
      });
  }

  /** Ends when it was saved again or discarded. A page that only loads anew has it still. */
  private takeBack({ absenceNote }: SubmittedAbsenceNote): Promise<boolean> {
    if (this.destroyRef.destroyed || this.isChanged()) {
      return Promise.resolve(false);
    }
    this.isRefused = true;
    this.fill(absenceNote);
    return new Promise((resolve) => this.destroyRef.onDestroy(() => resolve(true)));
  }

  private updateEndDate(start: Date | null): void {
    const { endDateTime } = this.formGroup.controls;
    if (start && endDateTime.value && endDateTime.value < start) {
      endDateTime.setValue(start);
    }
  }

  private fill({ startDateTime: start, endDateTime: end, description, mentions }: AbsenceNote): void {
    this.formGroup.setValue({
      startDateTime: start ? firstDayOf(start) : null,
      endDateTime: lastDayOf(end),
      description: { text: description ?? '', mentions: mentions ?? [] },
    });
  }

  /** The description in the form in which it is stored. */
  private getDescription(): MentionText {
    const written = this.formGroup.controls.description.value;
    return written && 'ops' in written
      ? this.conversion.restore(written.ops)
      : (written ?? { text: '', mentions: [] });
  }

  /** The editor also reports what it has been filled with, so its control can't tell. */
  private isChanged(): boolean {
    const { startDateTime, endDateTime } = this.formGroup.controls;
    return (
      this.isRefused || startDateTime.dirty || endDateTime.dirty || (this.isFilled() && this.isReworded())
    );
  }

  private isReworded(): boolean {
    // The editor has its own line breaks.
    const former = this.note()?.description?.replaceAll('\r\n', '\n').trim() ?? '';
    return this.getDescription().text !== former;
  }
}

/** The line break at its end is the editor's own. */
const isTooLong: ValidatorFn = ({ value }: AbstractControl<MentionText | null>) =>
  charactersOf(value?.text ?? '').length > MAX_LENGTH + 1 ? { maxLength: true } : null;

const getMinEndDate = (start: Date | null) => max([start ?? 0, Date.now()]);
