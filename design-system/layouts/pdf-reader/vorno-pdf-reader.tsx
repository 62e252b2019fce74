/*
 * Lays a dialog with a PDF over the page and steers the vorno-file-viewer inside it. open() sets
 * active; the viewer then reports with activate, which hands over the element that prints and
 * draws thumbnails, and with visiblePagesChange, after which the page count is fetched and the
 * thumbnails are rendered. Zoom, view mode and thumbnail panel are state that the buttons change
 * and the next rendering passes on. close() leaves it to the modal layer to call release(), which
 * drops active and the PDF element together.
 */
import { Component, Element, Listen, Method, Prop, State, Watch } from '@stencil/core';
import { querySelectorAllDeep } from '../../foundation/dom/query-selector-all-deep';
import { joinClassNames } from '../../foundation/join-class-names';
import { ModalLayer } from '../../foundation/layers/modal-layer';
import { takeEscape } from '../../foundation/layers/take-escape';
import { isMobileViewport } from '../../foundation/viewport/is-mobile-viewport';

/**
 * "auto" fits the pages to the width; a number is a factor, 1 being 100%.
 */
type Zoom = number | 'auto';

/**
 * Both lists must ascend, as isAtStep() takes their ends for the limits and stepZoom() goes to the
 * neighbour. Both also need 1: stepZoom() falls back to it from "auto", and could not get away
 * from it if it were not listed.
 */
const desktopZoomSteps = [0.5, 0.75, 1, 1.25, 1.5, 2, 3, 4];
const mobileZoomSteps = [0.5, 0.75, 1, 1.25, 1.5];

/** In pixels, as wide as the panel shows them. */
const THUMBNAIL_WIDTH = 80;

/**
 * Shows a PDF over the whole page, to be read, printed and downloaded.
 *
 * @slot menu-items - Further `vorno-action-list-item` elements for the file menu.
 */
@Component({
  tag: 'vorno-pdf-reader',
  styleUrls: ['../../foundation/layers/modal-layer.css', 'vorno-pdf-reader.css'],
  shadow: true,
})
export class VornoPdfReader {
  @Element() private readonly host!: HTMLVornoPdfReaderElement;

  @Prop() readonly autoZoomLabel: string = 'Full width';
  @Prop() readonly closeButtonLabel: string = 'Close PDF viewer';
  @Prop() readonly downloadButtonLabel: string = 'Download PDF';
  /** When the document can't be shown or downloaded. */
  @Prop() readonly errorMessage: string = 'File could not be loaded.';
  @Prop() readonly file?: string;
  @Prop() readonly fileTypeLabel: string = 'PDF Document';
  /** The title of the document. */
  @Prop() readonly label?: string;
  @Prop() readonly menuLabel: string = 'File menu';
  @Prop() readonly menuTriggerLabel: string = 'Open file menu';
  @Prop() readonly printButtonLabel: string = 'Print PDF';
  @Prop() readonly sideBySideButtonLabel: string = 'Toggle side by side view';
  /** Followed by the number of the page. */
  @Prop() readonly thumbnailButtonLabel: string = 'Scroll to page';
  @Prop() readonly thumbnailsButtonLabel: string = 'Toggle thumbnails';
  @Prop() readonly thumbnailsLabel: string = 'Page thumbnails';
  @Prop() readonly zoomInButtonLabel: string = 'Zoom in';
  @Prop() readonly zoomOutButtonLabel: string = 'Zoom out';
  @Prop() readonly zoomSelectLabel: string = 'Select zoom';

  /**
   * Handed to the file viewer. It stays true after close() until release() runs.
   */
  @State() private active = false;
  @State() private closing = false;
  @State() private downloading = false;
  @State() private hasDownloadFailed = false;
  /**
   * Also the number of thumbnails. release() leaves it alone, so closing doesn't remove the
   * canvases.
   */
  @State() private pageCount = 0;
  @State() private showThumbnails = false;
  @State() private viewMode: 'single' | 'side-by-side' = 'single';
  @State() private visiblePages: number[] = [];
  @State() private zoom: Zoom = 1;
  @State() private zoomSteps = desktopZoomSteps;

  /**
   * Stencil calls a ref with null when its element goes. The refs keep the last element then, so
   * that late calls, as from disconnectedCallback(), still find one.
   */
  private section!: HTMLElement;
  private thumbnails!: HTMLElement;
  private fileViewer!: HTMLVornoFileViewerElement;
  private menu!: HTMLVornoPopoverElement;
  /**
   * Known from activate until release(). drawThumbnail() compares it before and after drawing to
   * notice that the reader was closed.
   */
  private pdfViewer?: HTMLVornoFileViewerPdfElement;
  /**
   * Gets the section through a function, since there is none before the first rendering.
   */
  private readonly layer = new ModalLayer(() => this.section, {
    locksScrolling: true,
    onFade: (isFading) => (this.closing = isFading),
  });
  /** Draws the thumbnails that come into view: of a long document all would take gigabytes. */
  private readonly sight = new IntersectionObserver((entries) =>
    entries
      .filter(({ isIntersecting }) => isIntersecting)
      .forEach(({ target }) => void this.drawThumbnail(target as HTMLCanvasElement)),
  );

  componentWillLoad() {
    // Done before the first rendering, so that a phone doesn't start with the desktop zoom.
    this.fitScreen();
  }

  componentDidRender() {
    // Needed after each rendering, as new pages bring new canvases. Observing a canvas twice has
    // no effect, and data-drawn keeps finished ones from being drawn again.
    this.thumbnails.querySelectorAll('canvas:not([data-drawn])').forEach((canvas) => {
      this.sight.observe(canvas);
    });
  }

  disconnectedCallback() {
    this.sight.disconnect();
    // Takes no callback here, so release() has to be called separately.
    this.layer.hide();
    this.release();
  }

  /**
   * Doesn't wait for the document: active reaches the file viewer with the next rendering. Callers
   * that need the viewer wait for its activate event.
   */
  @Method()
  async open(): Promise<void> {
    this.layer.open();
    this.active = true;
  }

  @Method()
  async close(): Promise<void> {
    void this.menu.close();
    // release() is passed on, not called, so that the document stays in place until the layer is
    // done with it.
    this.layer.close(() => this.release());
  }

  /** The thumbnails of the new document come with its pages. */
  @Watch('file')
  onFileChange() {
    // Without pages there are no canvases, and the next ones start without data-drawn. Canvases
    // that were kept would count as drawn and go on showing the old pages.
    this.pageCount = 0;
  }

  /**
   * Each resize of the window also resets a zoom the user has chosen.
   */
  @Listen('resize', { target: 'window' })
  fitScreen() {
    const isMobile = isMobileViewport();
    this.zoomSteps = isMobile ? mobileZoomSteps : desktopZoomSteps;
    // Has to change along with the steps: a zoom of 4 is not on the phone's list, so stepZoom()
    // would find no neighbour for it.
    this.zoom = isMobile ? 'auto' : 1;
    if (isMobile) {
      // There are no buttons for them on a phone that has been turned upright.
      this.showThumbnails = false;
      this.viewMode = 'single';
    }
  }

  /**
   * Both sets of zoom buttons are rendered on any screen and share the same state. The file menu
   * stands outside the body and is tied to its button in the header by the id menu-trigger.
   */
  render() {
    return (
      <section
        aria-hidden="true"
        aria-label={this.label}
        aria-modal="true"
        class={joinClassNames('modal-layer', 'reader', {
          'modal-layer--closing': this.closing,
          'reader--has-thumbnails': this.showThumbnails,
        })}
        id="pdf-reader"
        onKeyDown={this.onKeyDown}
        ref={(section) => (this.section = section ?? this.section)}
        role="dialog"
        tabindex={-1}
      >
        <div class="reader__body" role="document">
          {this.header()}
          {this.viewButtons()}
          <div class="reader__content">
            {this.thumbnailsPanel()}
            <vorno-file-viewer
              active={this.active}
              errorMessage={this.errorMessage}
              file={this.file}
              onActivate={this.onActivate}
              onVisiblePagesChange={(event) => void this.onVisiblePagesChange(event)}
              ref={(viewer) => (this.fileViewer = viewer ?? this.fileViewer)}
              type="application/pdf"
              viewMode={this.viewMode}
              zoom={this.zoom}
            />
          </div>
          {this.mobileZoomButtons()}
        </div>
        {this.fileMenu()}
      </section>
    );
  }

  /**
   * "auto" equals no step, so neither zoom button is disabled then. The select lists it before the
   * steps, which are shown as percentages: 1.25 becomes 125%.
   */
  private header() {
    return (
      <header>
        <div class="reader__title">
          <vorno-button
            hideLabel
            icon="<vorno-icon-close></vorno-icon-close>"
            label={this.closeButtonLabel}
            onClick={() => void this.close()}
          />
          <vorno-text truncate weight="semibold">
            {this.label}
          </vorno-text>
        </div>
        <div class="reader__zoom">
          <vorno-button
            disabled={this.isAtStep(0)}
            hideLabel
            icon="<vorno-icon-remove></vorno-icon-remove>"
            label={this.zoomOutButtonLabel}
            onClick={() => this.stepZoom(-1)}
          />
          <vorno-button
            disabled={this.isAtStep(-1)}
            hideLabel
            icon="<vorno-icon-add></vorno-icon-add>"
            label={this.zoomInButtonLabel}
            onClick={() => this.stepZoom(1)}
          />
          <span class="reader__select">
            <select
              aria-label={this.zoomSelectLabel}
              id="zoom-select"
              name="zoom-select"
              onChange={this.onZoomSelect}
            >
              {['auto' as const, ...this.zoomSteps].map((step) => (
                <option selected={step === this.zoom} value={step}>
                  {step === 'auto' ? this.autoZoomLabel : `${100 * step}%`}
                </option>
              ))}
            </select>
            <vorno-icon-expand-more size={20} />
          </span>
        </div>
        <div class="reader__menu-trigger">
          <vorno-button
            hideLabel
            icon="<vorno-icon-more-vertikal></vorno-icon-more-vertikal>"
            id="menu-trigger"
            label={this.menuTriggerLabel}
          />
        </div>
      </header>
    );
  }

  /**
   * The ARIA states are strings so that "false" is written out; a plain false would leave the
   * attribute away.
   */
  private viewButtons() {
    return (
      <div class="reader__view-buttons">
        <button
          aria-label={this.sideBySideButtonLabel}
          aria-pressed={`${this.viewMode === 'side-by-side'}`}
          class="round"
          onClick={() => (this.viewMode = this.viewMode === 'single' ? 'side-by-side' : 'single')}
          type="button"
        >
          <vorno-icon-menu-book />
        </button>
        <button
          aria-controls="thumbnails"
          aria-expanded={`${this.showThumbnails}`}
          aria-label={this.thumbnailsButtonLabel}
          class="round"
          onClick={() => (this.showThumbnails = !this.showThumbnails)}
          type="button"
        >
          <vorno-icon-file-copy />
        </button>
      </div>
    );
  }

  /**
   * The first button switches between "auto" and 1, and from another zoom, such as 1.5, it goes to
   * "auto".
   */
  private mobileZoomButtons() {
    return (
      <div class="reader__mobile-zoom">
        <button
          aria-label={this.autoZoomLabel}
          class="round"
          onClick={() => (this.zoom = this.zoom === 'auto' ? 1 : 'auto')}
          type="button"
        >
          {this.zoom === 'auto' ? <vorno-icon-fullscreen-exit /> : <vorno-icon-fullscreen />}
        </button>
        <button
          aria-label={this.zoomInButtonLabel}
          class="round"
          disabled={this.isAtStep(-1)}
          onClick={() => this.stepZoom(1)}
          type="button"
        >
          <vorno-icon-add />
        </button>
        <button
          aria-label={this.zoomOutButtonLabel}
          class="round"
          disabled={this.isAtStep(0)}
          onClick={() => this.stepZoom(-1)}
          type="button"
        >
          <vorno-icon-remove />
        </button>
      </div>
    );
  }

  /**
   * Rendered even while hidden, because componentDidRender() looks for canvases in it; inert then
   * keeps its buttons from being focused or clicked. Of several visible pages the first is marked
   * as current.
   */
  private thumbnailsPanel() {
    return (
      <nav
        aria-label={this.thumbnailsLabel}
        id="thumbnails"
        inert={!this.showThumbnails}
        ref={(panel) => (this.thumbnails = panel ?? this.thumbnails)}
      >
        {Array.from({ length: this.pageCount }, (_, index) => index + 1).map((page) => (
          <button
            aria-current={page === this.visiblePages[0] ? 'page' : undefined}
            aria-label={`${this.thumbnailButtonLabel} ${page}`}
            onClick={() => this.scrollTo(page)}
            type="button"
          >
            <canvas data-page={page} height={113} width={THUMBNAIL_WIDTH} />
          </button>
        ))}
      </nav>
    );
  }

  /**
   * Opening the menu anew clears an old failure. The alert element itself stays and just its
   * content changes, since screen readers announce reliably what is added to a live region they
   * already know.
   */
  private fileMenu() {
    return (
      <vorno-popover
        animation="scale-in-y"
        disableScrollLock
        label={this.menuLabel}
        onPopoverOpen={() => (this.hasDownloadFailed = false)}
        placement="bottom-end"
        popoverId="menu"
        ref={(menu) => (this.menu = menu ?? this.menu)}
        trigger="menu-trigger"
      >
        <vorno-stack align="stretch">
          <div class="reader__file">
            <svg height="36" viewBox="0 0 24 36" width="24">
              <path d="M2 0H16L24 8V34A2 2 0 0 1 22 36H2A2 2 0 0 1 0 34V2A2 2 0 0 1 2 0Z" fill="#FF574D" />
              <path d="M16 0L24 8H18A2 2 0 0 1 16 6Z" fill="#fff" fill-opacity="0.5" />
              <text fill="#fff" font-size="9" font-weight="700" text-anchor="middle" x="12" y="25">
                PDF
              </text>
            </svg>
            <div>
              <vorno-text truncate weight="semibold">
                {this.label}
              </vorno-text>
              <vorno-text color="subdued" size="sm" truncate>
                {this.fileTypeLabel}
              </vorno-text>
            </div>
          </div>
          <vorno-separator />
          <vorno-action-list>
            <vorno-action-list-item
              icon="<vorno-icon-print></vorno-icon-print>"
              label={this.printButtonLabel}
              onClick={this.print}
            />
            <vorno-action-list-item
              disabled={this.downloading}
              icon={
                this.downloading
                  ? '<vorno-spinner size="xs"></vorno-spinner>'
                  : '<vorno-icon-download></vorno-icon-download>'
              }
              label={this.downloadButtonLabel}
              onClick={() => void this.download()}
            />
            <slot name="menu-items" />
          </vorno-action-list>
          <div class="reader__failure" role="alert">
            {this.hasDownloadFailed && <vorno-inline-error message={this.errorMessage} />}
          </div>
        </vorno-stack>
      </vorno-popover>
    );
  }

  /**
   * This and the next handlers are arrow functions, so they keep their "this" when passed on as
   * listeners.
   */
  private readonly onKeyDown = (event: KeyboardEvent) => {
    if (takeEscape(event)) {
      void this.close();
    }
  };

  /**
   * Moves the focus to the first page only if it is still on the dialog itself, so a user who has
   * already gone on to a button isn't pulled away.
   */
  private readonly onActivate = ({ detail }: CustomEvent<HTMLVornoFileViewerPdfElement>) => {
    this.pdfViewer = detail;
    if (this.host.shadowRoot?.activeElement === this.section) {
      // From a page the keys scroll.
      detail.shadowRoot?.querySelector<HTMLElement>('[data-page-number]')?.focus({ preventScroll: true });
    }
  };

  private readonly onZoomSelect = ({ target }: Event) => {
    const { value } = target as HTMLSelectElement;
    // Option values are strings: "0.75" must become 0.75, or the strict comparisons with the steps
    // would fail.
    this.zoom = value === 'auto' ? value : Number(value);
  };

  private readonly print = () => {
    // Before activate there is nothing to print, and the menu just closes.
    void this.pdfViewer?.print();
    void this.menu.close();
  };

  /** After a failure the menu stays open, to try it again. */
  private async download() {
    // The menu item is disabled only with the next rendering, so a quick second click can still
    // get here.
    if (this.downloading) {
      return;
    }
    this.downloading = true;
    this.hasDownloadFailed = false;
    try {
      await this.fileViewer.download();
      await this.menu.close();
    } catch {
      this.hasDownloadFailed = true;
    } finally {
      this.downloading = false;
    }
  }

  /** Gives the document back. */
  private release() {
    // Clearing pdfViewer also tells a drawThumbnail() that is still waiting that its viewer is
    // gone.
    this.active = false;
    this.pdfViewer = undefined;
  }

  private async drawThumbnail(canvas: HTMLCanvasElement) {
    const { pdfViewer } = this;
    // Without a viewer yet, the next rendering brings it back.
    this.sight.unobserve(canvas);
    if (pdfViewer) {
      // Marked before the wait, or a rendering in the meantime would have the canvas observed and
      // drawn a second time.
      canvas.dataset['drawn'] = '';
      // The width is in device pixels to keep the picture sharp: 160 at a devicePixelRatio of 2.
      await pdfViewer.drawThumbnail(
        Number(canvas.dataset['page']),
        canvas,
        THUMBNAIL_WIDTH * devicePixelRatio,
      );
      if (pdfViewer !== this.pdfViewer) {
        // The reader was closed before the drawing was done.
        delete canvas.dataset['drawn'];
      }
    }
  }

  /** Also the first sign of another document. */
  private async onVisiblePagesChange({ detail }: CustomEvent<number[]>) {
    this.visiblePages = detail;
    const viewer = this.fileViewer.shadowRoot?.querySelector('vorno-file-viewer-pdf');
    // Without a viewer the old count stays. A new count renders the thumbnails, which
    // componentDidRender() then observes.
    this.pageCount = (await viewer?.getPageCount()) ?? this.pageCount;
  }

  private scrollTo(page: number) {
    // The pages lie in nested shadow roots, which a plain querySelector() doesn't enter. If the
    // page isn't there, nothing happens.
    querySelectorAllDeep(this.host, `[data-page-number="${page}"]`)[0]?.scrollIntoView();
  }

  /**
   * Takes 0 for the smallest step and -1 for the largest, as at() counts back from the end.
   */
  private isAtStep(index: number) {
    return this.zoom === this.zoomSteps.at(index);
  }

  private stepZoom(by: 1 | -1) {
    // On a desktop 1 has index 2, so a step up gives 1.25. "auto" turns into NaN, which indexOf()
    // never finds, so it leads to 1 either way. Beyond the ends there is no step and the zoom
    // stays.
    const index = this.zoomSteps.indexOf(Number(this.zoom));
    this.zoom = index < 0 ? 1 : (this.zoomSteps[index + by] ?? this.zoom);
    if (this.isAtStep(0) || this.isAtStep(-1)) {
      // The button that leads no further would keep the keys.
      this.section.focus();
    }
  }
}
