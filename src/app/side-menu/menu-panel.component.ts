import { NgComponentOutlet } from '@angular/common';
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  ErrorHandler,
  inject,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { LoadFailedComponent } from '@kavo/ui/feedback/load-failed.component';
import { isFocusFree } from '@kavo/ui/focus/focus-place';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { TopBarTitleWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { MenuPanelPlaceService } from './menu-panel-place.service';

/** The menu beside the rail, so that one need not leave the screen for it. */
@Component({
  selector: 'kavo-menu-panel',
  imports: [
    ContentComponent,
    IconComponent,
    LoadFailedComponent,
    NgComponentOutlet,
    PageComponent,
    TopBarComponent,
    TopBarTitleWidgetComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-page role="navigation" [attr.aria-label]="'HOME.MENU.menu' | translate">
      <kavo-top-bar>
        <kavo-top-bar-title-widget>{{ 'HOME.MENU.menu' | translate }}</kavo-top-bar-title-widget>
        <button
          kavoTopBarRight
          type="button"
          class="icon-btn accent"
          [attr.aria-label]="'SPOKEN.closeMenu' | translate"
          (click)="closed.emit()"
        >
          <kavo-icon class="way" name="keyboard_double_arrow_left" />
        </button>
      </kavo-top-bar>
      <kavo-content #list (scroll)="place.scrollTop = list.element.scrollTop">
        @if (isCodeMissing()) {
          <kavo-load-failed (retry)="reload()" />
        } @else {
          <ng-container *ngComponentOutlet="cards() ?? null" />
        }
      </kavo-content>
    </kavo-page>
  `,
  styles: `
    :host {
      --menu-item-size: 8.75rem;

      z-index: 1;
      flex: none;
      width: var(--index-width);
      border-inline-end: 1px solid var(--gray-200);
    }

    @media (min-width: 1440px) {
      :host {
        --menu-item-size: 11.25rem;
      }
    }
  `,
  host: { '(document:focusin)': 'rememberFocus($event.target)' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuPanelComponent {
  readonly closed = output();

  private readonly errorHandler = inject(ErrorHandler);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly content = viewChild.required(ContentComponent);
  protected readonly place = inject(MenuPanelPlaceService);
  protected readonly cards = signal(this.place.cards);
  protected readonly isCodeMissing = signal(false);

  constructor() {
    if (!this.cards()) {
      void this.loadCards();
    }
    afterNextRender(() => this.goOn());
  }

  /** They are no part of the app's first load. */
  private async loadCards(): Promise<void> {
    try {
      const { MenuItemsComponent } = await import('@kavo/menu/cards/menu-items.component');
      this.place.cards = MenuItemsComponent;
      this.cards.set(MenuItemsComponent);
    } catch (error) {
      this.isCodeMissing.set(true);
      this.errorHandler.handleError(error);
    }
  }

  /** A browser does not try again to load a file that it could not get. */
  protected reload(): void {
    location.reload();
  }

  protected rememberFocus(target: EventTarget | null): void {
    this.place.focusedCard = this.listCards().findIndex((card) => card === target);
  }

  /** The way to another area takes the focused card with it. */
  private goOn(): void {
    const { scrollTop, focusedCard } = this.place;
    this.content().element.scrollTop = scrollTop;
    if (isFocusFree()) {
      this.listCards()[focusedCard]?.focus({ preventScroll: true });
    }
  }

  private listCards(): HTMLElement[] {
    return [...this.element.querySelectorAll<HTMLElement>('[kavo-menu-card]')];
  }
}
