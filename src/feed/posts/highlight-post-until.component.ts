import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { askBeforeLeaving } from '@kavo/ui/dialogs/ask-before-leaving';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DialogPageComponent } from '@kavo/ui/frame/dialog-page.component';
import { DatePickerComponent } from '@kavo/ui/inputs/date/date-picker.component';
import { endOfDay, max, startOfDay } from 'date-fns';

export interface HighlightPostUntilDialogData {
  highlightedUntil?: Date;
  /** A highlight that ends before its post is out is seen by nobody. */
  scheduledAt?: Date;
}

/** Asks for the last day on which a post is highlighted; closes with the end of that day. */
@Component({
  selector: 'kavo-highlight-post-until',
  imports: [DatePickerComponent, DialogPageComponent, TranslatePipe],
  template: `
    <kavo-dialog-page
      wayOut="close"
      title="kavoWeb.posts.postHighlightTitle"
      action="TOPBAR.buttonDone"
      isQuiet
      [canAct]="isValid()"
      (act)="submit()"
    >
      <div class="form">
        <kavo-date-picker [(date)]="date" [minDate]="minDate" />
        @if (!isValid()) {
          <p class="error" role="alert">{{ 'kavoWeb.posts.postHighlightInvalid' | translate }}</p>
        }
        <p>{{ 'kavoWeb.posts.postHighlightDescription' | translate }}</p>
      </div>
    </kavo-dialog-page>
  `,
  styles: `
    .form {
      display: grid;
      gap: 20px;
    }

    p {
      color: var(--text-medium);
    }

    .error {
      color: var(--warn);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HighlightPostUntilComponent {
  protected readonly dialog = inject<DialogReference<unknown, Date>>(DialogReference);
  private readonly data = inject<HighlightPostUntilDialogData>(DIALOG_DATA);
  protected readonly minDate = max([new Date(), this.data.scheduledAt ?? 0]);
  protected readonly date = signal<Date | null>(this.data.highlightedUntil ?? this.minDate);
  protected readonly isValid = computed(() => {
    const date = this.date();
    return !!date && date >= startOfDay(max([new Date(), this.minDate]));
  });

  constructor() {
    const before = this.date();
    askBeforeLeaving(() => this.date() !== before);
  }

  protected submit(): void {
    this.dialog.close(endOfDay(this.date() ?? this.minDate));
  }
}
