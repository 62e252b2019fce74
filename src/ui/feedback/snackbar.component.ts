/*
 * Takes the current message from the service as a signal, from which the text, the strip's class
 * and the lifting above dialogs follow. A click on the message goes back to the service, and the
 * button leaves when the stream no longer holds a message. The strip itself stays in the page as a
 * manual popover, which no click outside closes.
 */
import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  type ElementRef,
  inject,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type TextKey } from '@kavo/translations/text-key';
import { TextService } from '@kavo/translations/text.service';
import { DialogService } from '../dialogs/dialog.service';

/** Shows the message of the snackbar service above everything, open dialogs included. */
@Component({
  selector: 'kavo-snackbar',
  template: `
    <div #strip class="strip" popover="manual" role="status" [class.over-dialog]="isOverDialog()">
      @if (snackbar(); as shown) {
        <button
          type="button"
          animate.enter="enter"
          animate.leave="leave"
          [class]="shown.type"
          (click)="close()"
        >
          {{ text() }}
        </button>
      }
    </div>
  `,
  styleUrl: './snackbar.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SnackbarComponent {
  private readonly service = inject(SnackbarService);
  private readonly texts = inject(TextService);
  private readonly dialogs = inject(DialogService);
  private readonly strip = viewChild.required<ElementRef<HTMLElement>>('strip');

  protected readonly snackbar = toSignal(this.service.activeSnackbar$);

  /**
   * `message` is a text key only if the options ask for translation; otherwise it is shown as it
   * is.
   */
  protected readonly text = computed(() => {
    const { message = '', opts } = this.snackbar() ?? {};
    return opts?.withTranslation ? this.texts.get(message as TextKey) : message;
  });

  constructor() {
    // Waits for rendering because the required query `strip` has no result earlier, and runs again
    // when the signal changes.
    afterRenderEffect(() => {
      if (this.snackbar()) {
        this.liftAboveDialogs();
      }
    });
  }

  protected isOverDialog(): boolean {
    return !!this.snackbar() && this.dialogs.openDialogs.length > 0;
  }

  protected close(): void {
    this.service.closeSnackbar();
  }

  /** What entered the browser's top layer last lies above the rest; dialogs are there too. */
  private liftAboveDialogs(): void {
    // Showing an open popover again would not move it; hiding it first lets it enter the top layer
    // anew, as the last. The optional calls spare browsers that have no popovers.
    const { nativeElement: strip } = this.strip();
    strip.hidePopover?.();
    strip.showPopover?.();
  }
}
