import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { type SafeResourceUrl } from '@angular/platform-browser';
import { ContentComponent } from './content.component';
import { PageComponent } from './page.component';
import { TopBarBackButtonWidgetComponent, TopBarTitleWidgetComponent } from './top-bar-widgets';
import { TopBarComponent } from './top-bar.component';

/** A web page inside the app. Which addresses may stand there is up to the host. */
@Component({
  selector: 'kavo-framed-page',
  imports: [
    ContentComponent,
    PageComponent,
    TopBarBackButtonWidgetComponent,
    TopBarComponent,
    TopBarTitleWidgetComponent,
  ],
  template: `
    <kavo-page>
      <kavo-top-bar>
        <kavo-top-bar-back-button-widget (click)="exit.emit()" />
        <kavo-top-bar-title-widget
          ><bdi>{{ name() }}</bdi></kavo-top-bar-title-widget
        >
      </kavo-top-bar>
      <kavo-content>
        @if (address(); as address) {
          <iframe
            sandbox="allow-popups allow-popups-to-escape-sandbox allow-forms allow-scripts allow-same-origin"
            [src]="address"
            [title]="name()"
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
export class FramedPageComponent {
  readonly name = input('');
  readonly address = input<SafeResourceUrl>();
  readonly exit = output();
}
