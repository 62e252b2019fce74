/*
 * Draws a sheet of reactions and buttons, and closes it with the one thing that was chosen.
 * Reactions and plain buttons hand over their value on a click; a button with `uploadAccept` is
 * drawn as a label around a file input, and its file becomes the result. The switch in a row only
 * pictures `toggleState`, as clicks and focus belong to the row itself. Rows are tracked by
 * `resultAction`, which therefore has to be unique within a sheet.
 */
import { ChangeDetectionStrategy, Component, computed, inject, isSignal } from '@angular/core';
import { getFilesFromEvent } from '@kavo/platform/page/files-from-event';
import { stopEvent } from '@kavo/platform/page/stop-event';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent } from '../icon/icon.component';
import { ReactionsSelectorComponent } from '../reactions/reactions-selector.component';
import { type BottomSheetData, type BottomSheetResult } from './bottom-sheet-data';
import { DIALOG_DATA, DialogReference } from './dialog-reference';

/** The actions for one thing, at the thumb. */
@Component({
  selector: 'kavo-bottom-sheet',
  imports: [IconComponent, ReactionsSelectorComponent, TranslatePipe],
  template: `
    <div class="handle"></div>
    @if (data.reactions; as reactions) {
      <kavo-reactions-selector
        [activeReaction]="reactions.activeReaction"
        (reactionSelected)="onClick($event)"
      />
      @if (buttons().length) {
        <hr />
      }
    }
    @for (button of buttons(); track button.resultAction) {
      @if (button.uploadAccept; as accept) {
        <label class="row" [class]="button.iconColor">
          <kavo-icon [name]="button.matIcon" />
          {{ button.label | translate }}
          <input type="file" class="sr" [accept]="accept" (change)="onFileChange($event)" />
        </label>
      } @else {
        <button
          type="button"
          class="row"
          [class]="button.iconColor"
          [attr.aria-pressed]="button.toggleState"
          (click)="onClick(button.resultAction)"
        >
          <kavo-icon [name]="button.matIcon" />
          <span class="texts">{{ button.label | translate }}</span>
          @if (button.toggleState !== undefined) {
            <input
              type="checkbox"
              class="switch"
              tabindex="-1"
              aria-hidden="true"
              [checked]="button.toggleState"
            />
          }
        </button>
      }
    }
  `,
  styles: `
    :host {
      --ground: var(--surface);

      display: block;
      padding-bottom: calc(12px + var(--safe-area-inset-bottom));
    }

    .handle {
      width: 40px;
      height: 6px;
      margin: 8px auto;
      border-radius: 20px;
      background: var(--gray-300);
    }

    kavo-reactions-selector {
      padding: 8px 16px;
    }

    hr {
      height: 1px;
      margin: 4px 0;
      border: 0;
      background: var(--gray-200);
    }

    .row {
      min-height: 56px;
      padding-block: 4px;
      font: var(--font-strong);
    }

    .row:has(:focus-visible) {
      outline: 2px solid var(--theme-color-primary-text);
      outline-offset: -2px;
    }

    kavo-icon {
      color: var(--gray-500);
    }

    .accent kavo-icon {
      color: var(--theme-color-secondary-text);
    }

    .primary kavo-icon {
      color: var(--theme-color-primary-text);
    }

    .warn,
    .warn kavo-icon {
      color: var(--warn);
    }

    .switch {
      pointer-events: none;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BottomSheetComponent {
  protected readonly data = inject(DIALOG_DATA) as BottomSheetData;
  /**
   * Makes one signal of both kinds of list. Where the opener gave a signal, it is read in here, so
   * a change from two buttons to three draws the third row while the sheet is open. A plain array
   * stays as it was.
   */
  protected readonly buttons = computed(() =>
    isSignal(this.data.buttons) ? this.data.buttons() : this.data.buttons,
  );
  private readonly dialog = inject<DialogReference<unknown, BottomSheetResult>>(DialogReference);

  /**
   * Reactions and actions arrive here alike, so the opener can tell them apart by their value
   * alone.
   */
  protected onClick(result: BottomSheetResult): void {
    this.dialog.close(result);
  }

  protected onFileChange(event: Event): void {
    stopEvent(event);
    // The input isn't marked `multiple`, so one file is the most that can be picked.
    const [file] = getFilesFromEvent(event);
    // Without a file the sheet stays open for another choice.
    if (file) {
      this.dialog.close(file);
    }
  }
}
