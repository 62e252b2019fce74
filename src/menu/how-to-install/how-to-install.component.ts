import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { LeavePageDirective } from '@kavo/ui/frame/leave-page.directive';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { TopBarBackButtonWidgetComponent, TopBarTitleWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { findInstallationCase, type InstallationCase } from './installation-case';
import { IntroductionComponent } from './introduction.component';
import { IosInstallComponent } from './ios-install.component';

const stepsIn = (browser: 'ChromeDesktop' | 'ChromeMobile' | 'FirefoxMobile' | 'SamsungMobile') =>
  ({
    headline: `DOWNLOAD.${browser}.title`,
    stepOne: `DOWNLOAD.${browser}.stepOne`,
    stepTwo: `DOWNLOAD.${browser}.stepTwo`,
  }) as const;

/** Without steps where the browser can't install apps. */
const guides: Record<
  Exclude<InstallationCase, 'iOS'>,
  { picture: string; steps?: ReturnType<typeof stepsIn> }
> = {
  MobileSamsung: { picture: 'Samsung_Mobile', steps: stepsIn('SamsungMobile') },
  MobileFirefox: { picture: 'Firefox_Mobile', steps: stepsIn('FirefoxMobile') },
  MobileChrome: { picture: 'Chrome_Mobile', steps: stepsIn('ChromeMobile') },
  Mobile: { picture: 'Chrome_Mobile' },
  DesktopChrome: { picture: 'Chrome_Desktop', steps: stepsIn('ChromeDesktop') },
  Desktop: { picture: 'Chrome_Desktop' },
};

/** Tells how to install the app on this device with this browser. */
@Component({
  selector: 'kavo-how-to-install',
  imports: [
    ContentComponent,
    IntroductionComponent,
    IosInstallComponent,
    LeavePageDirective,
    PageComponent,
    TopBarBackButtonWidgetComponent,
    TopBarComponent,
    TopBarTitleWidgetComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-page role="main" kavoLeavePage #page="kavoLeavePage">
      <kavo-top-bar>
        <kavo-top-bar-back-button-widget (click)="page.leave()" />
        <kavo-top-bar-title-widget>{{ 'DOWNLOAD.title' | translate }}</kavo-top-bar-title-widget>
      </kavo-top-bar>
      <kavo-content>
        @if (guide; as guide) {
          @let image = '/assets/img/how-to-install/' + guide.picture + '.svg';
          @if (guide.steps; as steps) {
            <kavo-introduction
              [headerImage]="image"
              [headline]="steps.headline | translate"
              [stepOne]="steps.stepOne | translate"
              [stepTwo]="steps.stepTwo | translate"
            />
          } @else {
            <kavo-introduction [headerImage]="image" [browserIsNotSupported]="true" />
          }
        } @else {
          <kavo-i-os-install />
        }
      </kavo-content>
    </kavo-page>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HowToInstallComponent {
  protected readonly installationCase = findInstallationCase();
  protected readonly guide = this.installationCase === 'iOS' ? undefined : guides[this.installationCase];
}
