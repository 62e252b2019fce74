/*
 * Runs the page of the advent calendar: it takes the doors from the store and decides what a click
 * on one does. A door whose day is still to come is marked as a wrong choice until its animation
 * ends. Any other door swings open, its link follows after a delay, and later the door closes
 * again. Two signals hold the ids of these doors, and both delays end with the component.
 */
import { ChangeDetectionStrategy, Component, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { type MenuItem } from '@kavo/model/menu-items/menu-item';
import { LayoutFacade } from '@kavo/store/layout/layout.facade';
import { MenuItemsFacade } from '@kavo/store/menu-items/menu-items.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { BannerComponent } from '@kavo/ui/feedback/banner.component';
import { NetworkBannerComponent } from '@kavo/ui/feedback/network-banner.component';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { TopBarBackButtonWidgetComponent, TopBarTitleWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { timer } from 'rxjs';
import { BackgroundImageStylePipe } from '../cards/background-image-style.pipe';
import { MenuCardComponent } from '../cards/menu-card.component';
import { MenuLinkService } from '../links/menu-link.service';
import { daysFromToday, IsPastAdventDatePipe } from './is-past-advent-date.pipe';
import { SnowComponent } from './snow.component';

/** A door has swung open by then. */
const LINK_DELAY = 500;
/**
 * Counted from the click, like LINK_DELAY, so the door stays open for 1500 ms after its link was
 * opened.
 */
const OPEN_TIME = 2000;

/** The advent calendar: a door for each day, which opens once its day has come. */
@Component({
  selector: 'kavo-advent',
  imports: [
    BackgroundImageStylePipe,
    BannerComponent,
    ContentComponent,
    IsPastAdventDatePipe,
    MenuCardComponent,
    NetworkBannerComponent,
    PageComponent,
    SnowComponent,
    TopBarBackButtonWidgetComponent,
    TopBarComponent,
    TopBarTitleWidgetComponent,
    TranslatePipe,
  ],
  templateUrl: './advent.component.html',
  styleUrls: ['../cards/card-sizes.scss', './advent.component.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AdventComponent {
  private readonly layout = inject(LayoutFacade);
  private readonly links = inject(MenuLinkService);
  private readonly router = inject(Router);
  private readonly untilDestroyed = inject(DestroyRef);

  /**
   * With requireSync the signal has no undefined state, but toSignal throws if the store does not
   * emit at once on subscription.
   */
  protected readonly menuItems = toSignal(inject(MenuItemsFacade).getAdventItems$(), { requireSync: true });
  protected readonly isSingleView = toSignal(this.layout.getIsSingleView(), { requireSync: true });
  protected readonly isMenuSidenavEnabled = toSignal(this.layout.getMenuSidenavEnabledState(), {
    requireSync: true,
  });

  protected readonly navScrolled = signal(false);
  /** The door that is open, and the one that shakes because its day has not come. */
  protected readonly selectedItem = signal<string | undefined>(undefined);
  protected readonly wrongSelection = signal<string | undefined>(undefined);

  protected onScroll(distance: number): void {
    this.navScrolled.set(distance > 0);
  }

  /**
   * Without this reset a second click on the same door would set an equal id, which a signal does
   * not count as a change.
   */
  protected onAnimationEnd(): void {
    this.wrongSelection.set(undefined);
  }

  /**
   * Today gives 0 and is not future: on 10 December door 10 opens, while door 11 gives 1 and is
   * refused.
   */
  protected isFuture({ startDate }: MenuItem): boolean {
    return daysFromToday(startDate ?? '') > 0;
  }

  protected openDoor(item: MenuItem): void {
    if (this.isFuture(item)) {
      this.wrongSelection.set(item.id);
    } else if (this.selectedItem() !== item.id) {
      // Set before the timers start, so a second click within the open time finds the door
      // selected and does not open the link twice.
      this.selectedItem.set(item.id);
      this.after(LINK_DELAY, () => this.openCustomLink(item));
      // Closes only its own door: if A is clicked at 0 ms and B at 1000 ms, A's timer finds B at
      // 2000 ms and leaves it open.
      this.after(OPEN_TIME, () => this.selectedItem.update((id) => (id === item.id ? undefined : id)));
    }
  }

  protected goBack(): void {
    void this.router.navigateByUrl('/home');
  }

  /** Never in the shell's own browser. */
  private openCustomLink(item: MenuItem): void {
    // Everything but 'iframe' becomes 'browser', 'webView' included. The entry is copied below, so
    // the one from the store keeps its own option.
    const displayOption = item.displayOption === 'iframe' ? 'iframe' : 'browser';
    this.links.openCustomLink({ ...item, displayOption });
  }

  /**
   * The DestroyRef is passed in because this runs on a click, outside an injection context.
   * Leaving the page within the delay cancels the action.
   */
  private after(delay: number, act: () => void): void {
    timer(delay).pipe(takeUntilDestroyed(this.untilDestroyed)).subscribe(act);
  }
}
