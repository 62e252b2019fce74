import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { DomSanitizer } from '@angular/platform-browser';
import { ActivatedRoute } from '@angular/router';
import { NavigationService } from '@kavo/core/navigation/navigation.service';
import { completeLink } from '@kavo/platform/addresses/written-link';
import { MenuItemsFacade } from '@kavo/store/menu-items/menu-items.facade';
import { FramedPageComponent } from '@kavo/ui/frame/framed-page.component';
import { distinctUntilChanged, map, switchMap, take } from 'rxjs';

/** The web page of a menu entry, inside the app. The guard has looked at its address. */
@Component({
  selector: 'kavo-menu-item-iframe',
  imports: [FramedPageComponent],
  template: `
    <kavo-framed-page
      role="main"
      [name]="item()?.title ?? ''"
      [address]="item()?.resourceUrl"
      (exit)="exit()"
    />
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
