import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { environment } from '@kavo/platform/environment/build';
import { type TextKey } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { LandingPagesRootComponent } from './landing-pages-root.component';

const template = `
  <kavo-landing-pages-root>
    <h1>{{ title | translate }}</h1>
    <div class="icons" aria-hidden="true">
      <img class="app-icon" src="/assets/img/kavo-icon.svg" alt="" />
      <kavo-icon name="arrow_forward" class="way" />
      <img class="app-icon" src="/assets/theme/icons/app-icons/Icon-180.png" alt="" />
    </div>
    <p>{{ description | translate }}</p>
    <button type="button" class="btn primary large" (click)="goToStore()">
      {{ 'LANDING.INSTALL.button' | translate }}
    </button>
  </kavo-landing-pages-root>
`;

/** Tells the phone app by the clipboard which company's it shall be, and leaves for the store. */
async function leaveForStore(address: string): Promise<void> {
  try {
    await navigator.clipboard.writeText(`kavoTenant=${location.hostname}`);
  } catch {
    // The app will ask for the address.
  }
  location.href = address;
}

@Component({
  selector: 'kavo-landing-ios',
  imports: [IconComponent, LandingPagesRootComponent, TranslatePipe],
  template,
  styleUrl: './landing-page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LandingIosComponent {
  protected readonly title: TextKey = 'LANDING.IOS.title';
  protected readonly description: TextKey = 'LANDING.IOS.description';
  protected readonly goToStore = () => leaveForStore(environment.appStoreAddress);
}

@Component({
  selector: 'kavo-landing-android',
  imports: [IconComponent, LandingPagesRootComponent, TranslatePipe],
  template,
  styleUrl: './landing-page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LandingAndroidComponent {
  private readonly config = inject(RuntimeConfigService);

  protected readonly title: TextKey = 'LANDING.ANDROID.title';
  protected readonly description: TextKey = 'LANDING.ANDROID.description';
  protected readonly goToStore = () => leaveForStore(this.config.config?.androidPlayStoreLink ?? '');
}
