import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { LandingPagesRootComponent } from './landing-pages-root.component';

@Component({
  selector: 'kavo-landing-manual',
  imports: [IconComponent, LandingPagesRootComponent, TranslatePipe],
  template: `
    <kavo-landing-pages-root>
      <h1>{{ 'LANDING.manual.title' | translate }}</h1>
      <ol class="steps">
        <li>
          <span class="lead"><kavo-icon name="more_vert" /></span>
          <span>
            <b>{{ 'LANDING.manual.firstHeadline' | translate }}</b>
            {{ 'LANDING.manual.description' | translate }}
          </span>
        </li>
        <li>
          <span class="lead"><kavo-icon name="install_mobile" /></span>
          <b>{{ 'LANDING.manual.secondHeadline' | translate }}</b>
        </li>
      </ol>
    </kavo-landing-pages-root>
  `,
  styleUrl: './landing-page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LandingManualComponent {}
