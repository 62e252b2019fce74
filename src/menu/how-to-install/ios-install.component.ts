import { ChangeDetectionStrategy, Component } from '@angular/core';
import { endpoints } from '@kavo/platform/environment/endpoints';
import { TranslatePipe } from '@kavo/translations/translate.pipe';

/** Leads to the app of its own that iPhones and iPads have. */
@Component({
  selector: 'kavo-i-os-install',
  imports: [TranslatePipe],
  template: `
    <img alt="" src="/assets/img/how-to-install/dl-ios.svg" />
    <p>{{ 'DOWNLOAD.ios.text' | translate }}</p>
    <a class="btn primary large" [href]="iosAppLink">{{ 'DOWNLOAD.ios.button' | translate }}</a>
  `,
  styleUrl: './guide.scss',
  styles: `
    :host {
      max-width: 360px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class IosInstallComponent {
  protected readonly iosAppLink = endpoints.iosAppLink;
}
