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
  inject,
  type Injector,
  input,
  output,
} from '@angular/core';
import { isSingleClick } from '@kavo/platform/page/single-click';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { filter, Observable } from 'rxjs';
import { IconComponent } from '../icon/icon.component';
import { type BottomSheetButton } from './bottom-sheet-data';
import { DialogReference } from './dialog-reference';
import { DialogService } from './dialog.service';

@Component({
  selector: 'kavo-options-menu',
  imports: [CdkMenuItem, IconComponent, TranslatePipe],
  template: `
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
  `,
  styles: `
    .switch {
      margin-inline-start: auto;
      pointer-events: none;
    }
  `,
  host: { class: 'menu' },
  hostDirectives: [CdkMenu],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class OptionsMenuComponent {
  readonly buttons = input.required<readonly BottomSheetButton[]>();
  readonly chosen = output<string>();

  constructor() {
    const menu = inject(CdkMenu);
    afterNextRender(() => menu.focusFirstItem('program'));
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
    const close = (action?: string) => {
      subscriber.next(action);
      subscriber.complete();
    };
    const reference = new DialogReference();
    reference.attach(() => close());
    injector.get(DialogService).add(reference);
    const menu = overlay.attach(new ComponentPortal(OptionsMenuComponent, null, injector));
    menu.setInput('buttons', buttons);
    menu.instance.chosen.subscribe(close);
    overlay
      .backdropClick()
      .pipe(filter(isSingleClick))
      .subscribe(() => close());
    overlay.detachments().subscribe(() => close());
    overlay.keydownEvents().subscribe((event) => {
      if (event.key === 'Escape' || event.key === 'Tab') {
        event.preventDefault();
        close();
      }
    });
    return () => {
      isOpen = false;
      reference.close();
      overlay.dispose();
      anchor.focus({ preventScroll: true });
    };
  });
}
