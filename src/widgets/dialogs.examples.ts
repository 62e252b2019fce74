import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { ControlsExamples } from './controls.examples';
import { ExampleComponent } from './example.component';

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
  protected readonly page = ControlsExamples;

  /** Answers after two seconds. */
  protected remove(): void {
    const dialog = this.dialogs.confirm({
      titleText: 'POST.delete.confirmationTitle',
      contentText: 'POST.delete.confirmationContent_v2',
      confirmButtonText: 'GLOBAL.DELETE',
      onConfirmCallback: () => setTimeout(() => dialog.close(true), 2000),
    });
  }

  protected send(): void {
    this.dialogs.confirm({
      contentText: 'CONFIRM_DIALOG.abortRequest',
      confirmButtonText: 'CONFIRM_DIALOG.accept',
      type: 'normal',
    });
  }
}
