import { DestroyRef, effect, inject, untracked } from '@angular/core';
import { FormControl, type ValidatorFn } from '@angular/forms';
import { holdPage } from '@kavo/core/navigation/hold-page';

/**
 * What stands in a field of a record's settings: it follows the stored text until somebody types, and is saved when they
 * leave it. What could not be saved stays, and is sent again when they leave it the next time.
 *   <kavo-text-field [control]="name.control" (focusout)="name.save()" />
 */
export class SavedText {
  readonly control: FormControl<string>;

  constructor(
    stored: () => string,
    refused: () => string | undefined,
    validators: ValidatorFn[],
    private readonly send: (text: string) => void,
  ) {
    this.control = new FormControl('', { nonNullable: true, validators });
    inject(DestroyRef).onDestroy(holdPage(() => this.control.dirty));
    effect(() => {
      const text = stored();
      const unsaved = refused();
      untracked(() => {
        if (this.control.pristine) {
          this.control.setValue(unsaved ?? text);
        }
        if (unsaved !== undefined) {
          this.control.markAsDirty();
        }
      });
    });
  }

  save(): void {
    const { dirty, valid, value } = this.control;
    if (dirty && valid) {
      const text = value.trim();
      this.control.reset(text);
      this.send(text);
    }
  }
}
