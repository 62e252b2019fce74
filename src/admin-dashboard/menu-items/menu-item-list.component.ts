/*
 * Lists the menu entries or the doors and lets people reorder, open, create and delete them.
 * Dragging, keys and the options menu all end in drop, which changes the shown list at once, notes
 * the move and signals that there is something to save. saveOrder then takes all noted moves
 * together, and the list that comes back replaces the shown one unless newer moves are waiting.
 * Rows are matched by id, because the array is replaced with each change.
 */
import {
  CdkDrag,
  type CdkDragDrop,
  CdkDragHandle,
  CdkDropList,
  moveItemInArray,
} from '@angular/cdk/drag-drop';
import {
  afterNextRender,
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  inject,
  Injector,
  input,
} from '@angular/core';
import { Router, RouterLink } from '@angular/router';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type MenuItem } from '@kavo/model/menu-items/menu-item';
import { exhaustMapLast } from '@kavo/platform/streams/exhaust-map-last';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { type BottomSheetButton } from '@kavo/ui/dialogs/bottom-sheet-data';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { OptionsMenuService } from '@kavo/ui/dialogs/options-menu.service';
import { Announcer } from '@kavo/ui/feedback/announcer';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { SvgPlaceholderContainerComponent } from '@kavo/ui/placeholders/svg-placeholder-container.component';
import { catchError, EMPTY, Subject, tap } from 'rxjs';
import { goOnTo } from '../frame/go-on-to';
import { adminDialog } from '../frame/admin-dialog';
import { AdminPageComponent } from '../frame/admin-page.component';
import { creation } from '../frame/creation';
import { CreationButtonComponent } from '../frame/creation-button.component';
import { DeletionService } from '../frame/deletion.service';
import { pageLoad } from '../frame/page-load';
import { PageLoadComponent } from '../frame/page-load.component';
import { saveNow } from '../frame/saves-under-way';
import { MenuItemService } from './menu-item.service';
import { type Move } from './moved-items';
import { type NewMenuItem } from './settings/menu-item-create-dialog.component';
import { asIcon } from './settings/menu-item-icon-names';

/**
 * The action of this button and of the next is the last part of the address that openMenu goes to:
 * "configuration" leads to the settings of the item.
 */
const settings: BottomSheetButton = {
  label: 'ADMIN_DASHBOARD.MENU_ITEM.settings',
  matIcon: 'settings',
  resultAction: 'configuration',
};
const visibility: BottomSheetButton = {
  label: 'ADMIN_DASHBOARD.MENU_ITEM.visibility',
  matIcon: 'visibility',
  resultAction: 'visibility',
};
/**
 * The actions of the two arrows are names of keys, so that the menu and the keyboard can share the
 * method move.
 */
const up: BottomSheetButton = {
  label: 'ADMIN_DASHBOARD.MENU_ITEM.up',
  matIcon: 'arrow_upward',
  resultAction: 'ArrowUp',
};
const down: BottomSheetButton = {
  label: 'ADMIN_DASHBOARD.MENU_ITEM.down',
  matIcon: 'arrow_downward',
  resultAction: 'ArrowDown',
};
/**
 * openMenu catches "delete" first; otherwise it would be taken for the name of a page.
 */
const remove: BottomSheetButton = {
  label: 'ADMIN_DASHBOARD.MENU_ITEM.delete',
  matIcon: 'delete',
  resultAction: 'delete',
  iconColor: 'warn',
};

/** The entries of the menu, or the doors of the advent calendar, in the order in which people see them. */
@Component({
  selector: 'kavo-menu-item-list',
  imports: [
    AdminPageComponent,
    CdkDrag,
    CdkDragHandle,
    CdkDropList,
    CreationButtonComponent,
    IconComponent,
    PageLoadComponent,
    RouterLink,
    SvgPlaceholderContainerComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-admin-dashboard-root>
      <header>
        <h1>
          {{ (isAdvent() ? 'kavoWeb.menu.adventCalendar' : 'ADMIN_DASHBOARD.MENU_ITEM.name') | translate }}
        </h1>
        @if (!isAdvent()) {
          <kavo-creation-button
            icon="dashboard_customize"
            text="ADMIN_DASHBOARD.MENU_ITEM.new"
            [creation]="creation"
            (begin)="openCreateMenuItemDialog()"
          />
        }
      </header>
      @if (items.value()?.length === 0) {
        <kavo-svg-placeholder-container [placeholderText]="'INBOX.noMessage' | translate" />
      } @else if (items.value(); as list) {
        <ul cdkDropList (cdkDropListDropped)="drop($event)">
          @for (item of list; track item.id) {
            <li cdkDrag cdkDragLockAxis="y" [class.leaving]="isLeaving(item)">
              <button
                #handle
                cdkDragHandle
                type="button"
                class="icon-btn grip"
                aria-keyshortcuts="ArrowUp ArrowDown Home End"
                [attr.aria-label]="'SPOKEN.move' | translate: { name: item.name }"
                (keydown)="moveByKey($event, handle, item)"
              >
                <kavo-icon name="drag_handle" />
              </button>
              @if (!isAdvent()) {
                <span class="icon">
                  @if (asIcon(item.icon); as icon) {
                    <kavo-icon [name]="icon" />
                  }
                </span>
              }
              <a class="row-link" dir="auto" [routerLink]="item.id">{{ item.name }}</a>
              @if (!item.isVisible) {
                <span class="hidden-mark">
                  <kavo-icon class="s" name="visibility_off" />{{
                    'ADMIN_DASHBOARD.MENU_ITEM.visible' | translate
                  }}
                </span>
              }
              <button
                #more
                type="button"
                class="icon-btn more"
                aria-haspopup="menu"
                [attr.aria-label]="('SPOKEN.options' | translate) + ' ' + item.name"
                (click)="openMenu(more, item)"
              >
                <kavo-icon name="more_horiz" />
              </button>
            </li>
          }
        </ul>
      } @else {
        <kavo-page-load [load]="items" />
      }
    </kavo-admin-dashboard-root>
  `,
  styleUrl: './menu-item-list.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuItemListComponent {
  /** From the route. */
  readonly isAdvent = input(false, { transform: booleanAttribute });

  private readonly service = inject(MenuItemService);
  private readonly deletion = inject(DeletionService);
  protected readonly isLeaving = ({ id }: MenuItem) => this.deletion.underWay().has(id);
  private readonly dialogs = inject(DialogService);
  private readonly menu = inject(OptionsMenuService);
  private readonly router = inject(Router);
  private readonly goOnTo = goOnTo();
  private readonly snackbars = inject(SnackbarService);
  private readonly announcer = inject(Announcer);
  /**
   * afterNextRender is called from event handlers, where there is no injection context, and so has
   * to be given one.
   */
  private readonly injector = inject(Injector);
  /**
   * The state of a creation lies in the service, which outlives this page. A draft, if there is
   * one, is passed on to the dialog, whose code is fetched only when it is opened.
   */
  protected readonly creation = creation(
    this.service.creation,
    (draft?: NewMenuItem) =>
      this.dialogs.modal<unknown, NewMenuItem>(
        () =>
          import('./settings/menu-item-create-dialog.component').then((m) => m.MenuItemCreateDialogComponent),
        draft,
        adminDialog,
      ),
    (item) => this.service.createMenuItem(item),
  );

  /**
   * Both reads first wait for saves under way, so somebody who comes back quickly does not get the
   * order from before their last move.
   */
  protected readonly items = pageLoad(this.isAdvent, (isAdvent) =>
    isAdvent ? this.service.getAdventMenuItems() : this.service.getMenuItems(),
  );
  /**
   * Says only that something has to be saved; what it is lies in the moves.
   */
  private readonly orders = new Subject<void>();
  /** Those that are not on their way yet. */
  private moves: Move[] = [];
  protected readonly asIcon = asIcon;

  /**
   * The moves collect while a save runs, so one later save can take them all. Ending this
   * subscription with the component would cancel a running save and lose the one that waits.
   */
  constructor() {
    // Whoever leaves the page has still changed the order.
    this.orders.pipe(exhaustMapLast(() => this.saveOrder())).subscribe();
  }

  protected openCreateMenuItemDialog(): void {
    // A creation that failed ends without an item, so there is no id to go to and the list stays
    // open.
    this.creation.start().subscribe(({ id }) => this.goOnTo(`/admin-dashboard/menu-item/${id}/visibility`));
  }

  /**
   * Takes just the two indices, so that move can call it without a drag event.
   */
  protected drop({
    previousIndex,
    currentIndex,
  }: Pick<CdkDragDrop<unknown>, 'previousIndex' | 'currentIndex'>): void {
    // moveItemInArray changes its array in place. The signal needs a new array to notice a change,
    // so a copy is moved and then set.
    const items = [...(this.items.value() ?? [])];
    moveItemInArray(items, previousIndex, currentIndex);
    this.items.value.set(items);
    // The move is noted by its neighbours, not by its index, because it is repeated later on a
    // fresh list from the server, where indices may differ. Moving a from 0 to 2 in a, b, c, d
    // gives b, c, a, d: above is c, below is d. At either end the missing neighbour is undefined.
    const [above, moved, below] = [-1, 0, 1].map((step) => items[currentIndex + step]?.id);
    // Nothing is at that index when the list has not been loaded.
    if (moved) {
      // The move has to be noted before the signal is sent, since saveOrder may run within that
      // call and empties the list of moves.
      this.moves.push({ id: moved, above, below });
      this.orders.next();
    }
  }

  /**
   * Arrows, Home and End would also scroll the page, so their default is stopped, even at the ends
   * of the list where nothing moves. Tab and other keys keep their effect.
   */
  protected moveByKey(event: KeyboardEvent, handle: HTMLElement, item: MenuItem): void {
    if (this.move(item, event.key, handle)) {
      event.preventDefault();
    }
  }

  protected openMenu(button: HTMLElement, item: MenuItem): void {
    const items = this.items.value() ?? [];
    // The first item gets no way up and the last no way down; a single item gets neither.
    const ways = [...(item === items[0] ? [] : [up]), ...(item === items.at(-1) ? [] : [down])];
    // Doors can be neither hidden nor deleted from here.
    const actions = this.isAdvent() ? [settings, ...ways] : [settings, visibility, ...ways, remove];
    // The order of the checks matters. "delete" comes first, then move handles the arrows and
    // answers true, and only what is left, "configuration" or "visibility", becomes part of an
    // address. An action that is not a string does nothing.
    this.menu.open(button, actions).subscribe((action) => {
      if (action === 'delete') {
        this.removeMenuItem(item);
      } else if (typeof action === 'string' && !this.move(item, action, button)) {
        const area = this.isAdvent() ? 'advent' : 'menu-item';
        void this.router.navigateByUrl(`/admin-dashboard/${area}/${item.id}/${action}`);
      }
    });
  }

  /** False for a key that moves nothing. The focus stays with the button. */
  private move({ id }: MenuItem, key: string, button: HTMLElement): boolean {
    const items = this.items.value() ?? [];
    // A key pressed again before the list is drawn goes on from there.
    const index = items.findIndex((item) => item.id === id);
    const last = items.length - 1;
    // In a list of four, the item at index 1 gets 0 for ArrowUp, 2 for ArrowDown, 0 for Home and 3
    // for End. Other keys are not in the table and give undefined.
    const target = { ArrowUp: index - 1, ArrowDown: index + 1, Home: 0, End: last }[key];
    if (target === undefined) {
      return false;
    }
    // At the edges the target falls outside, such as -1 for ArrowUp on the first row, and an item
    // that has left the list has index -1. Neither moves anything, yet the answer below is still
    // true, because the key was understood: a false would make openMenu look for a page called
    // "ArrowUp".
    if (index >= 0 && target !== index && target >= 0 && target <= last) {
      this.drop({ previousIndex: index, currentIndex: target });
      // Tells screen readers the new place, counted from 1: from index 0 to 1 in a list of four is
      // "2 / 4".
      this.announcer.tell(`${target + 1} / ${last + 1}`);
      // The row was taken out for a moment.
      afterNextRender(() => button.focus(), { injector: this.injector });
    }
    return true;
  }

  /**
   * The row stays until the deletion has gone through. It is then taken out of the list as it is
   * at that moment, so moves made meanwhile are kept.
   */
  private removeMenuItem(item: MenuItem): void {
    this.deletion
      .delete([item], {
        question: 'ADMIN_DASHBOARD.MENU_ITEM.remove_dialog',
        send: (id) => this.service.removeMenuItem(id),
      })
      .subscribe((deletedId) =>
        this.items.value.update((items) => items?.filter(({ id }) => id !== deletedId)),
      );
  }

  /**
   * Sends what has been noted since the last call. A failure ends here and never reaches the
   * stream of orders, which would otherwise stop and save no later move.
   */
  private saveOrder() {
    // Takes all moves and empties the list in one step. Whatever lies in it from now on is newer
    // than this request, and both checks below rely on that.
    const moves = this.moves.splice(0);
    return saveNow(this.service.moveMenuItems(moves, this.isAdvent())).pipe(
      tap((items) => {
        // With newer moves waiting, the answer is already out of date: showing it would make rows
        // jump back until the next save is done.
        if (this.moves.length === 0) {
          this.items.value.set(items);
        }
      }),
      catchError((error: unknown) => {
        // The failed moves are not put back. With none waiting, the list is loaded again, so that
        // the page does not go on showing an order the server never took.
        reportError(error);
        this.snackbars.dispatchError('kavoWeb.global.genericError', { withTranslation: true });
        // Unless the next order is on its way, the server's returns.
        if (this.moves.length === 0) {
          this.items.retry();
        }
        // Completing without a value counts as done, so the next order can still be saved.
        return EMPTY;
      }),
    );
  }
}
