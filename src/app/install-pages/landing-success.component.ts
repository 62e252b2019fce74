import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { LandingPagesRootComponent } from './landing-pages-root.component';

@Component({
  selector: 'kavo-landing-success',
  imports: [IconComponent, LandingPagesRootComponent, TranslatePipe],
  template: `
    <kavo-landing-pages-root>
      <h1>{{ 'LANDING.success.title' | translate }}</h1>
      <kavo-icon class="done" name="check_circle" />
      <p>{{ 'LANDING.success.description' | translate }}</p>
    </kavo-landing-pages-root>
  `,
  styleUrl: './landing-page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LandingSuccessComponent {}
