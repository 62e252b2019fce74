import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { WEB_ORIGIN } from '@kavo/core/environment.tokens';
import { type Text } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DIALOG_DATA, DialogReference } from '../dialogs/dialog-reference';
import { ContentComponent } from '../frame/content.component';
import { PageComponent } from '../frame/page.component';
import { TopBarBackButtonWidgetComponent, TopBarTitleWidgetComponent } from '../frame/top-bar-widgets';
import { TopBarComponent } from '../frame/top-bar.component';

export interface CustomLinkDialogData {
  title: Text;
  /** Whole, and on this page's own origin: no other page is framed. */
  url: string;
}

/** A page of the company in a frame. To be opened by `modal` of the dialog service. */
@Component({
  selector: 'kavo-custom-link',
  imports: [
    ContentComponent,
    PageComponent,
    TopBarBackButtonWidgetComponent,
    TopBarComponent,
    TopBarTitleWidgetComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-page>
      <kavo-top-bar>
        <kavo-top-bar-back-button-widget (click)="exit()" />
        <kavo-top-bar-title-widget>{{ data.title | translate }}</kavo-top-bar-title-widget>
      </kavo-top-bar>
      <kavo-content>
        @if (address) {
          <iframe
            sandbox="allow-popups allow-popups-to-escape-sandbox allow-forms allow-scripts allow-same-origin"
            [src]="address"
            [title]="data.title | translate"
          ></iframe>
        }
      </kavo-content>
    </kavo-page>
  `,
  styles: `
    kavo-content {
      display: flex;
      flex-direction: column;
    }

    iframe {
      flex: 1;
      width: 100%;
      border: 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CustomLinkComponent {
  protected readonly data = inject(DIALOG_DATA) as CustomLinkDialogData;
  private readonly dialog = inject(DialogReference);
  private readonly sanitizer = inject(DomSanitizer);

  protected readonly address =
    new URL(this.data.url).origin === inject(WEB_ORIGIN) &&
    this.sanitizer.bypassSecurityTrustResourceUrl(this.data.url);

  protected exit(): void {
    this.dialog.close();
  }
}
