import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { DomSanitizer } from '@angular/platform-browser';
import { ActivatedRoute } from '@angular/router';
import { NavigationService } from '@kavo/core/navigation/navigation.service';
import { completeLink } from '@kavo/platform/addresses/written-link';
import { MenuItemsFacade } from '@kavo/store/menu-items/menu-items.facade';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { TopBarBackButtonWidgetComponent, TopBarTitleWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { distinctUntilChanged, map, switchMap, take } from 'rxjs';

/** The web page of a menu entry, inside the app. The guard has looked at its address. */
@Component({
  selector: 'kavo-menu-item-iframe',
  imports: [
    ContentComponent,
    PageComponent,
    TopBarBackButtonWidgetComponent,
    TopBarComponent,
    TopBarTitleWidgetComponent,
  ],
  template: `
    <kavo-page role="main">
      <kavo-top-bar>
        <kavo-top-bar-back-button-widget (click)="exit()" />
        <kavo-top-bar-title-widget dir="auto">{{ item()?.title }}</kavo-top-bar-title-widget>
      </kavo-top-bar>
      <kavo-content>
        @if (item(); as item) {
          <iframe
            sandbox="allow-popups allow-popups-to-escape-sandbox allow-forms allow-scripts allow-same-origin"
            [src]="item.resourceUrl"
            [title]="item.title"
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
export class MenuItemIframeComponent {
  private readonly sanitizer = inject(DomSanitizer);
  private readonly navigation = inject(NavigationService);
  private readonly menuItems = inject(MenuItemsFacade);

  /** As it is now: the frame would forget what somebody does in it if it followed the entry's changes. */
  protected readonly item = toSignal(
    inject(ActivatedRoute).queryParamMap.pipe(
      map((parameters) => parameters.get('id') ?? ''),
      distinctUntilChanged(),
      switchMap((id) => this.menuItems.getMenuItem$(id).pipe(take(1))),
      map(
        (item) =>
          item && {
            title: item.name,
            resourceUrl: this.sanitizer.bypassSecurityTrustResourceUrl(completeLink(item.url)),
          },
      ),
    ),
  );

  /** Going back may only turn pages in the frame; then the way leads to where the user came from. */
  protected exit(): void {
    void this.navigation.navigateBackwards(this.navigation.getPreviousRoute());
  }
}
