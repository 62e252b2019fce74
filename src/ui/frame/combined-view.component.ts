import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  contentChild,
  Directive,
  inject,
  input,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { LayoutFacade } from '@kavo/store/layout/layout.facade';

/** Marks the open item; `active` says whether there is one. */
@Directive({
  selector: 'kavo-combined-view-detail, [kavoCombinedViewDetail]',
  // Pages inside it are as high as it is.
  host: { style: 'display: block; height: 100%' },
})
export class CombinedViewDetailDirective {
  readonly active = input(false, { transform: booleanAttribute });
}

/** Marks what stands in the place of the item while none is open. */
@Directive({
  selector: 'kavo-combined-view-empty-placeholder, [kavoCombinedViewEmptyPlaceholder]',
  host: { class: 'kavo-combined-view-empty-placeholder' },
})
export class CombinedViewEmptyPlaceholderDirective {}

/**
 * A list and the item chosen from it, side by side or one at a time. The pane that is out of sight is out of reach of
 * keys and screen readers too.
 */
@Component({
  selector: 'kavo-combined-view',
  template: `
    <div
      class="combined-view"
      [class.single]="isSingleView()"
      [class.combined-view--show-detail-in-single-view]="isDetailInSingleView()"
    >
      <div class="index-container" [style.width.px]="indexWidth()" [inert]="isDetailInSingleView()">
        <ng-content />
      </div>
      <div
        class="detail-container"
        [class.active]="isActive()"
        [style.width.px]="detailWidth()"
        [inert]="isSingleView() && !isActive()"
      >
        <ng-content select="kavo-combined-view-detail, [kavoCombinedViewDetail]" />
        @if (!isSingleView() && !isActive()) {
          <div class="detail-container__empty-overlay">
            <ng-content select="kavo-combined-view-empty-placeholder, [kavoCombinedViewEmptyPlaceholder]" />
          </div>
        }
      </div>
    </div>
  `,
  styles: `
    :host {
      --page-height: 100%;

      display: block;
      height: 100%;
      overflow: clip;
    }

    .combined-view {
      display: flex;
      height: 100%;
      transition: translate var(--motion-enter) ease-in-out;
    }

    .combined-view > * {
      position: relative;
      flex: none;
      min-width: 0;
    }

    .detail-container {
      box-shadow: -1px 0 var(--gray-200);

      &:dir(rtl) {
        box-shadow: 1px 0 var(--gray-200);
      }
    }

    .combined-view--show-detail-in-single-view {
      translate: -100vw;

      &:dir(rtl) {
        translate: 100vw;
      }
    }

    .single > .detail-container {
      box-shadow: none;
    }

    .detail-container__empty-overlay {
      position: absolute;
      inset: 0;
      display: grid;
      align-items: center;
      background: var(--bg-1);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CombinedViewComponent {
  private readonly layout = inject(LayoutFacade);
  private readonly detail = contentChild.required(CombinedViewDetailDirective, { descendants: true });

  protected readonly isSingleView = toSignal(this.layout.getIsSingleView(), { requireSync: true });
  protected readonly indexWidth = toSignal(this.layout.getIndexWidth(), { requireSync: true });
  protected readonly detailWidth = toSignal(this.layout.getDetailWidth(), { requireSync: true });
  protected readonly isActive = computed(() => this.detail().active());
  protected readonly isDetailInSingleView = computed(() => this.isSingleView() && this.isActive());
}
