import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { WEB_ORIGIN } from '@kavo/core/environment.tokens';
import { type Text } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DIALOG_DATA, DialogReference } from '../dialogs/dialog-reference';
import { FramedPageComponent } from '../frame/framed-page.component';

export interface CustomLinkDialogData {
  title: Text;
  /** Whole, and on this page's own origin: no other page is framed. */
  url: string;
}

/** A page of the company in a frame. To be opened by `modal` of the dialog service. */
@Component({
  selector: 'kavo-custom-link',
  imports: [FramedPageComponent, TranslatePipe],
  template: `
    <kavo-framed-page [name]="data.title | translate" [address]="address" (exit)="dialog.close()" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CustomLinkComponent {
  protected readonly data = inject(DIALOG_DATA) as CustomLinkDialogData;
  protected readonly dialog = inject(DialogReference);
  private readonly sanitizer = inject(DomSanitizer);

  protected readonly address =
    new URL(this.data.url).origin === inject(WEB_ORIGIN)
      ? this.sanitizer.bypassSecurityTrustResourceUrl(this.data.url)
      : undefined;
}
