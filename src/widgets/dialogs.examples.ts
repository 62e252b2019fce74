/*
 * Opens several kinds of dialog from buttons: questions, a notice and whole pages. DialogsExamples
 * hands DialogService either texts or the DialogExample class. DialogExample then fills the opened
 * dialog and closes it through the DialogReference that it injects.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { DialogPageComponent } from '@kavo/ui/frame/dialog-page.component';
import { type TranslatedText } from '@kavo/translations/text-key';
import { ControlsExamples } from './controls.examples';
import { ExampleComponent } from './example.component';

@Component({
  selector: 'kavo-dialog-example',
  imports: [ControlsExamples, DialogPageComponent],
  template: `
    <kavo-dialog-page wayOut="close" action="TASK.done" [title]="title" [isBusy]="isBusy()" (act)="finish()">
      <kavo-controls-examples />
    </kavo-dialog-page>
  `,
  styles: `
    kavo-controls-examples {
      display: block;
      padding: 24px var(--inset, 16px);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class DialogExample {
  /**
   * Has to be provided by whatever creates this component; without a provider the injection
   * throws, so the component can't simply be put into a template.
   */
  private readonly dialog = inject(DialogReference);
  protected readonly title = 'Everything one can press or fill in' as TranslatedText;
  protected readonly isBusy = signal(false);

  protected finish(): void {
    // Stays true, as the dialog is closed one second later and nothing needs it again.
    this.isBusy.set(true);
    setTimeout(() => this.dialog.close(), 1000);
  }
}

@Component({
  selector: 'kavo-dialogs-examples',
  imports: [ExampleComponent],
  template: `
    <kavo-example name="Questions">
      <button type="button" class="btn text" (click)="remove()">Delete post</button>
      <button type="button" class="btn text" (click)="send()">Send reminder</button>
      <button
        type="button"
        class="btn text"
        (click)="dialogs.info({ contentText: 'CHANNEL.INFO.lastAdmin' })"
      >
        Notice
      </button>
    </kavo-example>
    <kavo-example name="Pages">
      <button type="button" class="btn text" (click)="dialogs.modal(page)">Page</button>
      <button
        type="button"
        class="btn text"
        (click)="dialogs.fullScreenDialog(page, undefined, { autoFocus: true })"
      >
        Full screen
      </button>
    </kavo-example>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DialogsExamples {
  protected readonly dialogs = inject(DialogService);
  /**
   * The class, not an instance. A template reaches only members of its component, so the constant
   * needs this field.
   */
  protected readonly page = DialogExample;

  /** Answers after two seconds. */
  protected remove(): void {
    const dialog = this.dialogs.confirm({
      titleText: 'POST.delete.confirmationTitle',
      contentText: 'POST.delete.confirmationContent_v2',
      confirmButtonText: 'GLOBAL.DELETE',
      // The inner function reads dialog when the timer fires, well after confirm() has returned
      // and the constant is set. Reading it straight in the callback would throw if confirm() ever
      // ran the callback before returning.
      onConfirmCallback: () => setTimeout(() => dialog.close(true), 2000),
    });
  }

  protected send(): void {
    // Neither a callback nor the returned dialog is used, so the answer has no effect on this
    // page.
    this.dialogs.confirm({
      contentText: 'CONFIRM_DIALOG.abortRequest',
      confirmButtonText: 'CONFIRM_DIALOG.accept',
      type: 'normal',
    });
  }
}
