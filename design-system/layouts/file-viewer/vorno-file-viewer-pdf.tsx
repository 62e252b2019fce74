import {
  Component,
  Element,
  Event,
  type EventEmitter,
  Host,
  Listen,
  Method,
  Prop,
  State,
  Watch,
} from '@stencil/core';
import { isMobileViewport } from '../../foundation/viewport/is-mobile-viewport';
import { joinClassNames } from '../../foundation/join-class-names';
import { type PageInView, PdfPages } from '../../viewers/pdf-pages';
import { ViewerState } from './viewer-state';

/** Where a page that shows PDFs serves the script that reads them. */
const THREAD = '/assets/pdf/pdf.worker.min.mjs';
/** A point, of which paper has 72 an inch, is a pixel here, of which the screen has 96. */
const PIXELS_PER_POINT = 72 / 96;
const MARGIN = 16;

/** Shows a PDF. Its pages are drawn as they come into view. */
@Component({
  tag: 'vorno-file-viewer-pdf',
  styleUrls: ['viewer.css', '../../viewers/pdf-pages.css', 'vorno-file-viewer-pdf.css'],
  shadow: true,
})
export class VornoFileViewerPdf {
  @Element() private readonly host!: HTMLVornoFileViewerPdfElement;

  @Prop() readonly errorMessage: string = 'File could not be loaded.';
  @Prop() readonly file?: string;
  /** Shows one page at a time. */
  @Prop() readonly singlePageMode?: boolean;
  @Prop() readonly viewMode: 'single' | 'side-by-side' = 'single';
  /** 1 draws a point of the paper as a pixel; "auto" makes the pages as wide as the viewer. */
  @Prop() readonly zoom: number | 'auto' = 1;

  @State() private loading = true;
  @State() private error = false;
  @State() private visiblePages: number[] = [];
  @State() private scrolledDown = false;

  /** Once, when the first pages are drawn or cannot be loaded. */
  @Event() activate!: EventEmitter<HTMLVornoFileViewerPdfElement>;
  /** Other pages are in view, and drawn. */
  @Event() visiblePagesChange!: EventEmitter<number[]>;

  private area!: HTMLDivElement;
  private pages?: PdfPages;
  private opening?: Promise<void>;
  private pageCount = 0;
  private singlePageModePage = 1;
  private isActivated = false;
  /** What is in view has been drawn and told. */
  private isTold = false;

  connectedCallback() {
    this.reset();
  }

  /** Each document gets an area of its own, which has to be there. */
  componentDidRender() {
    if (this.loading && !this.pages && this.host.isConnected) {
      this.opening = this.open();
    }
  }

  disconnectedCallback() {
    this.close();
  }

  @Watch('file')
  reset() {
    this.close();
    this.error = false;
    this.loading = true;
  }

  @Watch('zoom')
  @Watch('viewMode')
  @Watch('singlePageMode')
  @Listen('resize', { target: 'window' })
  arrange() {
    this.isTold = false;
    this.pages?.setLayout(
      this.singlePageMode ? 'page' : this.viewMode === 'side-by-side' ? 'pairs' : 'column',
    );
    // An attribute hands it over as text.
    this.pages?.setZoom(this.zoom === 'auto' ? 'page-width' : PIXELS_PER_POINT * (Number(this.zoom) || 1));
  }

  /** Every page in its plain size: of a long document draw single ones by `drawThumbnail`. */
  @Method()
  async getThumbnails(): Promise<HTMLCanvasElement[]> {
    await this.opening;
    const { pages, pageCount } = this;
    return Promise.all(
      Array.from({ length: pageCount }, async (_, index) => {
        const canvas = document.createElement('canvas');
        await pages!.drawThumbnail(index + 1, canvas);
        return canvas;
      }),
    );
  }

  @Method()
  async getPageCount(): Promise<number> {
    await this.opening;
    return this.pageCount;
  }

  /** Draws a page in so many pixels of width. */
  @Method()
  async drawThumbnail(page: number, canvas: HTMLCanvasElement, width: number): Promise<void> {
    await this.opening;
    await this.pages?.drawThumbnail(page, canvas, width);
  }

  @Method()
  async print(): Promise<void> {
    const { pages } = this;
    if (this.pageCount) {
      this.loading = true;
      try {
        await pages?.print(this.file);
      } finally {
        // Another document may be loading by now.
        if (this.pages === pages) {
          this.loading = false;
        }
      }
    }
  }

  /** In single page mode. */
  @Method()
  async setPage(page: number): Promise<void> {
    // As long as nobody knows how many there are, any may be wanted.
    this.singlePageModePage = Math.max(1, Math.min(page, this.pageCount || Infinity));
    if (this.singlePageMode && this.pageCount) {
      this.isTold = false;
      this.pages?.goTo(this.singlePageModePage);
    }
  }

  @Method()
  async nextPage(): Promise<void> {
    await this.setPage(this.singlePageModePage + 1);
  }

  @Method()
  async previousPage(): Promise<void> {
    await this.setPage(this.singlePageModePage - 1);
  }

  render() {
    const isAtEnd = this.scrolledDown && !this.singlePageMode;
    return (
      <Host
        class={joinClassNames('file-viewer-pdf', `file-viewer-pdf--view-mode-${this.viewMode}`)}
        exportparts="file-viewer-pdf__pagination"
      >
        <div
          aria-describedby="pagination"
          class="file-viewer-pdf__pages"
          key={this.file}
          ref={(area) => (this.area = area ?? this.area)}
        >
          <div class="pdfViewer" />
        </div>
        {!this.error && !this.loading && this.visiblePages.length > 0 && (
          <div class="file-viewer-pdf__pagination" id="pagination" part="file-viewer-pdf__pagination">
            <span aria-current="page">{isAtEnd ? this.pageCount : this.visiblePages[0]}</span> /{' '}
            {this.pageCount}
          </div>
        )}
        <ViewerState error={this.error} loading={this.loading} message={this.errorMessage} />
      </Host>
    );
  }

  private async open() {
    if (!this.file) {
      this.loading = false;
      return;
    }
    const pages = new PdfPages({
      area: this.area,
      url: this.file,
      thread: new Worker(THREAD, { type: 'module' }),
      preparePage,
      margin: () => (isMobileViewport() ? 0 : MARGIN),
      onView: (inView) => this.onView(inView),
    });
    this.pages = pages;
    try {
      const pageCount = await pages.load();
      if (this.pages === pages) {
        this.pageCount = pageCount;
        this.loading = false;
        this.arrange();
        await this.setPage(this.singlePageModePage);
        this.area.scrollTop = 0;
      }
    } catch {
      if (this.pages === pages) {
        this.error = true;
        this.loading = false;
        this.tellActivation();
      }
    }
  }

  private close() {
    this.pages?.dispose();
    this.pages = undefined;
    this.pageCount = 0;
    this.visiblePages = [];
  }

  private onView(inView: PageInView[]) {
    if (!this.pageCount || !inView.length) {
      return;
    }
    const { scrollTop, clientHeight, scrollHeight } = this.area;
    this.scrolledDown = Math.ceil(scrollTop + clientHeight) >= scrollHeight;
    const numbers = inView.map(({ number }) => number);
    if (`${numbers}` !== `${this.visiblePages}`) {
      this.visiblePages = numbers;
      this.isTold = false;
    }
    if (!this.isTold && inView.every(({ isDrawn }) => isDrawn)) {
      this.isTold = true;
      this.visiblePagesChange.emit(numbers);
      this.tellActivation();
    }
  }

  private tellActivation() {
    if (!this.isActivated) {
      this.isActivated = true;
      this.activate.emit(this.host);
    }
  }
}

function preparePage(page: HTMLElement, number: number) {
  page.id = `page-${number}`;
  page.ariaLabel = `${number}`;
  page.tabIndex = 0;
}
