import { CdkMenu, CdkMenuItem } from '@angular/cdk/menu';
import {
  createCloseScrollStrategy,
  createFlexibleConnectedPositionStrategy,
  createOverlayRef,
} from '@angular/cdk/overlay';
import { ComponentPortal } from '@angular/cdk/portal';
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  type Injector,
  input,
  output,
  viewChild,
} from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { Observable } from 'rxjs';
import { IconComponent } from '../icon/icon.component';
import { type BottomSheetButton } from './bottom-sheet-data';
import { DialogReference } from './dialog-reference';
import { Layers } from './layers';

@Component({
  selector: 'kavo-options-menu',
  imports: [CdkMenu, CdkMenuItem, IconComponent, TranslatePipe],
  template: `
    <!-- The menu knows the items that are written inside it. -->
    <div cdkMenu class="menu">
      @for (button of buttons(); track button.resultAction) {
        <button
          type="button"
          cdkMenuItem
          [attr.role]="button.toggleState === undefined ? 'menuitem' : 'menuitemcheckbox'"
          [attr.aria-checked]="button.toggleState"
          [class.danger]="button.iconColor === 'warn'"
          (cdkMenuItemTriggered)="chosen.emit(button.resultAction)"
        >
          <kavo-icon [name]="button.matIcon" />{{ button.label | translate }}
          @if (button.toggleState !== undefined) {
            <input
              type="checkbox"
              class="switch"
              tabindex="-1"
              aria-hidden="true"
              [checked]="button.toggleState"
            />
          }
        </button>
      }
    </div>
  `,
  styles: `
    .switch {
      margin-inline-start: auto;
      pointer-events: none;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class OptionsMenuComponent {
  readonly buttons = input.required<readonly BottomSheetButton[]>();
  readonly chosen = output<string>();

  private readonly menu = viewChild.required(CdkMenu);

  constructor() {
    afterNextRender(() => this.menu().focusFirstItem('program'));
  }
}

let isOpen = false;

/** Below its anchor, towards the start of the line; emits what was chosen, or nothing, and ends. */
export function showOptionsMenu(
  injector: Injector,
  anchor: HTMLElement,
  buttons: readonly BottomSheetButton[],
): Observable<string | undefined> {
  return new Observable((subscriber) => {
    if (isOpen) {
      // A second click, before the menu of the first one was drawn.
      subscriber.next(undefined);
      subscriber.complete();
      return undefined;
    }
    isOpen = true;
    const overlay = createOverlayRef(injector, {
      positionStrategy: createFlexibleConnectedPositionStrategy(injector, anchor)
        .withPositions([
          { originX: 'end', originY: 'bottom', overlayX: 'end', overlayY: 'top' },
          { originX: 'end', originY: 'top', overlayX: 'end', overlayY: 'bottom' },
        ])
        .withViewportMargin(8),
      scrollStrategy: createCloseScrollStrategy(injector),
      hasBackdrop: true,
      backdropClass: 'cdk-overlay-transparent-backdrop',
    });
    const reference = new DialogReference<unknown, string>();
    reference.attach(() => overlay.dispose());
    // The focus is back at the anchor before anybody hears of the choice: a dialog that it opens returns there.
    const layers = injector.get(Layers);
    layers.add(reference);
    layers.show(reference, overlay.hostElement);
    const menu = overlay.attach(new ComponentPortal(OptionsMenuComponent, null, injector));
    menu.setInput('buttons', buttons);
    menu.instance.chosen.subscribe((action) => reference.close(action));
    overlay.backdropClick().subscribe(() => reference.close());
    overlay.detachments().subscribe(() => reference.close());
    overlay.keydownEvents().subscribe((event) => {
      // The kit's menu takes the Escape key for itself.
      if (event.key === 'Escape' || event.key === 'Tab') {
        event.preventDefault();
        reference.close();
      }
    });
    reference.afterClosed().subscribe((action) => {
      isOpen = false;
      subscriber.next(action);
      subscriber.complete();
    });
    return () => reference.close();
  });
}
