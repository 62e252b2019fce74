import { HttpClient } from '@angular/common/http';
import { ChangeDetectionStrategy, Component, inject, input, type OnInit } from '@angular/core';
import { Title } from '@angular/platform-browser';
import { endpoints } from '@kavo/platform/environment/endpoints';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogReference } from '@kavo/ui/dialogs/dialog-reference';

/** The frame of every page before the login: the company's logo above, the way on in the browser below. */
@Component({
  selector: 'kavo-landing-pages-root',
  imports: [TranslatePipe],
  template: `
    <img
      class="logo"
      alt=""
      src="/assets/theme/logos/logo.png"
      srcset="/assets/theme/logos/logo@2x.png 2x, /assets/theme/logos/logo@3x.png 3x"
    />
    <div class="content"><ng-content /></div>
    <p class="or">{{ 'LANDING.or' | translate }}</p>
    <button type="button" class="btn text" (click)="dialog.close()">
      {{ (notChrome() ? 'LANDING.BROWSER.continue' : 'LANDING.continue') | translate }}
    </button>
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      align-items: center;
      flex: 1;
      padding: 32px 24px 24px;
      text-align: center;
    }

    .logo {
      max-width: 160px;
      max-height: 64px;
    }

    .content {
      flex: 1;
      display: flex;
      flex-direction: column;
      align-items: center;
      justify-content: center;
      gap: 24px;
      padding-block: 32px;
    }

    .or {
      display: flex;
      align-items: center;
      gap: 16px;
      width: 100%;
      max-width: 280px;
      margin-bottom: 8px;
      color: var(--text-medium);
      font: var(--font-small);

      &::before,
      &::after {
        content: '';
        flex: 1;
        height: 1px;
        background: var(--gray-200);
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LandingPagesRootComponent implements OnInit {
  readonly notChrome = input(false);

  protected readonly dialog = inject(DialogReference);
  private readonly http = inject(HttpClient);
  private readonly title = inject(Title);

  ngOnInit(): void {
    this.http.get<{ name?: string }>(`${endpoints.tenantAssets}/manifest.json`).subscribe({
      next: ({ name }) => this.title.setTitle(name ?? 'Kavo'),
      error: () => this.title.setTitle('Kavo'),
    });
  }
}
