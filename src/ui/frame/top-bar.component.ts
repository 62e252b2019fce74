import { ChangeDetectionStrategy, Component, contentChild, Directive, input } from '@angular/core';

/** Marks what stands in the bar's second row. */
@Directive({ selector: '[kavoToolbarSecondRow]' })
export class ToolbarSecondRowDirective {}

/**
 * The bar over a page. Its places take direct children only: a back button, elements marked `kavoTopBarLeft`; a title
 * or `kavoTopBarTitle`; `kavoTopBarRight`; `kavoToolbarSecondRow`; a progress widget.
 */
@Component({
  selector: 'kavo-top-bar',
  template: `
    <div class="top-bar" [class.top-bar--with-shadow]="showBoxShadow()">
      <div class="row-of-bar">
        <ng-content select="kavo-top-bar-back-button-widget" />
        <ng-content select="[kavoTopBarLeft]" />
        <div class="title">
          <ng-content select="kavo-top-bar-title-widget, kavo-top-bar-selected-counter, [kavoTopBarTitle]" />
        </div>
        <div class="end"><ng-content select="[kavoTopBarRight]" /></div>
      </div>
      @if (toolbarSecondRow()) {
        <div class="second-row"><ng-content select="[kavoToolbarSecondRow]" /></div>
      }
      <ng-content select="kavo-top-bar-progress-widget" />
    </div>
  `,
  styles: `
    :host {
      --bar: min(330px, 89vw);

      position: relative;
      z-index: var(--nav-z-index);
      flex: none;
    }

    .top-bar {
      position: relative;
      padding-top: var(--safe-area-inset-top);
      background: var(--bg-3);
    }

    .top-bar--with-shadow {
      box-shadow: 0 1px var(--gray-200);
    }

    .row-of-bar {
      display: flex;
      align-items: center;
      min-height: 64px;
      padding: 4px calc((100% - var(--bar)) / 2);
    }

    .title {
      flex: 1;
      min-width: 0;
      /* With room for the frame of a field. Safari would clip an overflow at the very edge. */
      clip-path: inset(-4px);
      container: bar-title / inline-size;
    }

    .end {
      display: flex;
      flex: none;
      align-items: center;
    }

    /* A long button wraps before it takes the title's place. */
    :host(:has(.btn)) .end {
      max-width: 60%;
    }

    .second-row {
      display: flex;
      align-items: center;
      min-height: 48px;
      padding: 0 var(--inset, 16px) 12px;
    }

    @media (min-width: 375px) {
      :host {
        --bar: min(355px, 89vw);
      }
    }

    @media (min-width: 450px) {
      :host {
        --bar: max(410px, 90vw);
      }
    }

    @media (min-width: 608px) {
      :host {
        --bar: 542px;
      }
    }

    @media (min-width: 700px) {
      :host {
        --bar: max(636px, 90vw);
      }
    }

    @media (min-width: 768px) {
      .row-of-bar {
        padding-inline: 10px;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TopBarComponent {
  /** The line along the bottom. */
  readonly showBoxShadow = input(true);
  readonly toolbarSecondRow = contentChild(ToolbarSecondRowDirective);
}
