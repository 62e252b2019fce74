import { CdkTrapFocus } from '@angular/cdk/a11y';
import {
  createFlexibleConnectedPositionStrategy,
  createGlobalPositionStrategy,
  createOverlayRef,
} from '@angular/cdk/overlay';
import { TemplatePortal } from '@angular/cdk/portal';
import { NgTemplateOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  contentChild,
  DestroyRef,
  type ElementRef,
  inject,
  Injector,
  input,
  output,
  signal,
  TemplateRef,
  viewChild,
  ViewContainerRef,
} from '@angular/core';
import { deviceFacts } from '@kavo/platform/device/device-facts';
import { uniqueId } from '@kavo/platform/page/unique-id';
import { type Text } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogReference } from '../../dialogs/dialog-reference';
import { Layers } from '../../dialogs/layers';
import { IconComponent, type IconName } from '../../icon/icon.component';

/** A field that nobody types into: it opens a panel, given as `<ng-template>`, where its value is chosen. */
@Component({
  selector: 'kavo-picker-field',
  imports: [CdkTrapFocus, IconComponent, NgTemplateOutlet, TranslatePipe],
  template: `
    <div class="field-box" [class.error]="invalid()" [class.fill]="appearance() === 'fill'">
      <fieldset #edge class="control" [disabled]="disabled()">
        <input
          #box
          type="text"
          readonly
          role="combobox"
          aria-haspopup="dialog"
          [id]="id"
          [value]="text()"
          [attr.aria-expanded]="isOpen()"
          [attr.aria-controls]="isOpen() ? id + '-panel' : null"
          [attr.aria-invalid]="invalid()"
          [attr.aria-describedby]="error() ? id + '-error' : null"
          (click)="toggle()"
          (keydown)="openByKey($event)"
        />
        <button
          type="button"
          tabindex="-1"
          class="icon-btn"
          [class.accent]="isOpen()"
          [attr.aria-labelledby]="id + '-label'"
          (click)="toggle()"
        >
          <kavo-icon [name]="icon()" />
        </button>
      </fieldset>
      <span
        ><label [id]="id + '-label'" [for]="id">{{ label() | translate }}</label></span
      >
      @if (error()) {
        <small [id]="id + '-error'">{{ error() }}</small>
      }
    </div>
    <ng-template #panel>
      <div
        class="panel"
        role="dialog"
        aria-modal="true"
        cdkTrapFocus
        cdkTrapFocusAutoCapture
        [id]="id + '-panel'"
        [attr.aria-labelledby]="id + '-label'"
      >
        <ng-container [ngTemplateOutlet]="content()" />
      </div>
    </ng-template>
  `,
  styleUrl: './picker-field.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PickerFieldComponent {
  readonly label = input.required<Text>();
  readonly text = input.required<string>();
  readonly icon = input.required<IconName>();
  readonly disabled = input(false);
  readonly invalid = input(false);
  readonly error = input('');
  readonly appearance = input<'outline' | 'fill'>('outline');
  /** On a phone the panel lies in the middle of the screen instead of below the field. */
  readonly centeredOnPhone = input(false);
  /** Comes before the panel closes. The Escape key and a step back give up what was picked in it. */
  readonly clickedBeside = output<void>();

  protected readonly content = contentChild.required(TemplateRef);
  private readonly panel = viewChild.required<TemplateRef<unknown>>('panel');
  private readonly edge = viewChild.required<ElementRef<HTMLElement>>('edge');
  private readonly box = viewChild.required<ElementRef<HTMLElement>>('box');
  private readonly injector = inject(Injector);
  private readonly views = inject(ViewContainerRef);
  private readonly layers = inject(Layers);
  private readonly isPhone = deviceFacts().isPhone;
  private layer?: DialogReference;

  protected readonly id = uniqueId('picker');
  readonly isOpen = signal(false);

  constructor() {
    inject(DestroyRef).onDestroy(() => this.close());
  }

  close(): void {
    this.layer?.close();
  }

  protected toggle(): void {
    if (this.isOpen()) {
      this.close();
    } else {
      this.open();
    }
  }

  protected openByKey(event: KeyboardEvent): void {
    if (['Enter', ' ', 'ArrowDown'].includes(event.key)) {
      event.preventDefault();
      this.open();
    }
  }

  private open(): void {
    // A key pressed twice before the panel is drawn still finds the field.
    if (this.isOpen()) {
      return;
    }
    // Whoever closes the panel is back at the field, also after a click on the icon.
    this.box().nativeElement.focus();
    this.isOpen.set(true);
    const overlay = createOverlayRef(this.injector, {
      positionStrategy: this.isPhone && this.centeredOnPhone() ? this.inTheMiddle() : this.atTheField(),
      hasBackdrop: true,
      backdropClass: this.isPhone ? 'kavo-backdrop' : 'cdk-overlay-transparent-backdrop',
    });
    const layer = (this.layer = new DialogReference());
    layer.attach(() => overlay.dispose());
    layer.afterClosed().subscribe(() => this.isOpen.set(false));
    this.layers.add(layer);
    overlay.attach(new TemplatePortal(this.panel(), this.views));
    this.layers.show(layer, overlay.hostElement);
    overlay.backdropClick().subscribe(() => {
      this.clickedBeside.emit();
      layer.close();
    });
  }

  private inTheMiddle() {
    return createGlobalPositionStrategy(this.injector).centerHorizontally().centerVertically();
  }

  private atTheField() {
    return createFlexibleConnectedPositionStrategy(this.injector, this.edge())
      .withPositions([
        { originX: 'start', originY: 'bottom', overlayX: 'start', overlayY: 'top', offsetY: 4 },
        { originX: 'start', originY: 'top', overlayX: 'start', overlayY: 'bottom', offsetY: -4 },
      ])
      .withFlexibleDimensions(false)
      .withViewportMargin(8)
      .withPush();
  }
}
