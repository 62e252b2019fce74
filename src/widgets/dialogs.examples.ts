import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { TopBarBackButtonWidgetComponent, TopBarTitleWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { ControlsExamples } from './controls.examples';
import { ExampleComponent } from './example.component';

@Component({
  selector: 'kavo-dialog-example',
  imports: [
    ContentComponent,
    ControlsExamples,
    PageComponent,
    TopBarBackButtonWidgetComponent,
    TopBarComponent,
    TopBarTitleWidgetComponent,
  ],
  template: `
    <kavo-page>
      <kavo-top-bar>
        <kavo-top-bar-back-button-widget matIcon="close" (click)="dialog.close()" />
        <kavo-top-bar-title-widget>Everything one can press or fill in</kavo-top-bar-title-widget>
        <button kavoTopBarRight type="button" class="btn primary" (click)="dialog.close()">Done</button>
      </kavo-top-bar>
      <kavo-content><kavo-controls-examples /></kavo-content>
    </kavo-page>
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
  protected readonly dialog = inject(DialogReference);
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
  protected readonly page = DialogExample;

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
