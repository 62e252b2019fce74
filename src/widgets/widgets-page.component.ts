/*
 * Frames the example pages: a row of links made from `names`, a switch for the theme, and an
 * outlet for the chosen page. The links are relative, so a name has to equal the path of a child
 * route, and `track name` needs the names to be distinct.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { RouterLink, RouterLinkActive, RouterOutlet } from '@angular/router';
import { ThemeService } from '@kavo/core/theme/theme.service';

/** Shows every widget in every state, for looking at. Only development builds have it. */
@Component({
  selector: 'kavo-widgets-page',
  imports: [RouterLink, RouterLinkActive, RouterOutlet],
  template: `
    <nav>
      @for (name of names(); track name) {
        <a class="btn small text" routerLinkActive="quiet" ariaCurrentWhenActive="page" [routerLink]="name">{{
          name
        }}</a>
      }
      <button type="button" class="btn small quiet" (click)="theme.toggleDarkTheme()">Light or dark</button>
    </nav>
    <main class="scroll" tabindex="0">
      <h1 class="sr">Widgets</h1>
      <router-outlet />
    </main>
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      height: 100dvh;
    }

    nav {
      display: flex;
      flex-wrap: wrap;
      gap: 4px;
      padding: 8px 16px;
      box-shadow: 0 1px var(--gray-200);
    }

    main {
      flex: 1;
      padding: 16px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class WidgetsPageComponent {
  /**
   * Filled from the route's `data.names` by the router's component input binding; without that
   * option the row of links stays empty.
   */
  readonly names = input<string[]>([]);
  protected readonly theme = inject(ThemeService);
}
