import {
  AnnotationEditorType,
  AnnotationMode,
  getDocument,
  PasswordResponses,
  type PDFDocumentLoadingTask,
  type PDFDocumentProxy,
  PDFWorker,
  VerbosityLevel,
} from 'pdfjs-dist/legacy/build/pdf.mjs';
import {
  EventBus,
  type GenericL10n,
  LinkTarget,
  PDFLinkService,
  type PDFPageView,
  PDFViewer,
  RenderingStates,
  ScrollMode,
  SpreadMode,
} from 'pdfjs-dist/legacy/web/pdf_viewer.mjs';
import { drawPage } from './draw-page';
import { listenToPinch } from './pinch';
import { printPdf } from './print-pdf';

/** What the pages are to fit into, or how large they are: 1 is the size on paper. */
export type PdfZoom = 'page-fit' | 'page-width' | number;

/** One page at a time, all of them in a column, or in pairs. */
export type PdfLayout = 'page' | 'column' | 'pairs';

export interface PdfPagesOptions {
  /** What scrolls, with as much padding for it as others cover of its edges; its first child takes the pages. */
  area: HTMLDivElement;
  url: string;
  /** Runs the script `pdf.worker` of the PDF library; ends with the pages. */
  thread: Worker;
  /** Gives each page its name for screen readers, and whatever else it needs. */
  preparePage: (page: HTMLElement, number: number) => void;
  /** How much stays free beside the pages when they are as wide as the area. */
  margin: () => number;
  limitZoom?: (factor: number) => number;
  /** Asked once more when the answer was wrong; without it a protected document can't be loaded. */
  askForPassword?: (wasWrong: boolean) => Promise<string>;
  onPage?: (number: number) => void;
  /** Told often: after each scrolling, and when something was drawn. */
  onView?: (pages: PageInView[]) => void;
  onZoom?: (factor: number) => void;
  /** Fingers have chosen a size of their own. Without it they can't. */
  onPinchEnd?: (factor: number) => void;
}

export interface PageInView {
  number: number;
  isDrawn: boolean;
}

/** Fonts and encodings that a document may refer to without bringing them. */
const DATA = '/assets/pdf';
/** Between pages. */
const GAP = 8;
/** Paper has 72 points an inch, the screen 96 pixels. */
const PIXELS_PER_POINT = 96 / 72;
/** In milliseconds, until pages are drawn sharply while fingers still change their size. */
const PINCH_DELAY = 400;

/** The PDF library puts a canvas into the page that it measures fonts with. */
const hiddenCanvas = new CSSStyleSheet();
hiddenCanvas.replaceSync('.hiddenCanvasElement { display: none }');
document.adoptedStyleSheets.push(hiddenCanvas);

/** The page names are set by us, and the viewer has no other texts. */
const noTexts = { pause: () => undefined, resume: () => undefined } as unknown as GenericL10n;

/** A document that scrolls, drawn page by page as it comes into sight. */
export class PdfPages {
  private readonly listening = new AbortController();
  private readonly loading: PDFDocumentLoadingTask;
  private readonly links: PDFLinkService;
  private readonly viewer: PDFViewer;
  private readonly resizing = new ResizeObserver(() => this.applyZoom());
  private pdf?: PDFDocumentProxy;
  private zoom: PdfZoom = 'page-fit';
  /** What fingers ask for; the viewer rounds it, and would lose many small steps. */
  private pinchedScale?: number;
  private hasOwnScales = false;

  constructor(private readonly options: PdfPagesOptions) {
    const { area, url, thread, askForPassword, onPinchEnd } = options;
    this.loading = getDocument({
      url,
      worker: new PDFWorker({ port: thread as never }),
      verbosity: VerbosityLevel.ERRORS,
      cMapUrl: `${DATA}/cmaps/`,
      standardFontDataUrl: `${DATA}/standard_fonts/`,
      wasmUrl: `${DATA}/wasm/`,
    });
    if (askForPassword) {
      this.loading.onPassword = (answer: (password: string) => void, reason: number) =>
        void askForPassword(reason === PasswordResponses.INCORRECT_PASSWORD).then(answer);
    }

    const eventBus = new EventBus();
    this.links = new PDFLinkService({ eventBus, externalLinkTarget: LinkTarget.BLANK });
    this.viewer = new PDFViewer({
      container: area,
      eventBus,
      linkService: this.links,
      l10n: noTexts,
      removePageBorders: true,
      annotationMode: AnnotationMode.ENABLE,
      // Its editors would listen to whatever is dragged over the whole page.
      annotationEditorMode: AnnotationEditorType.DISABLE,
    });
    this.links.setViewer(this.viewer);
    eventBus.on('pagechanging', ({ pageNumber }: { pageNumber: number }) => options.onPage?.(pageNumber));
    eventBus.on('scalechanging', ({ scale }: { scale: number }) => options.onZoom?.(scale));
    eventBus.on('textlayerrendered', ({ source }: { source: PDFPageView }) => {
      // The keys that scroll reach all pages; a link in the document may still focus one.
      if (source.textLayer) {
        source.textLayer.div.tabIndex = -1;
      }
    });
    // Until then all pages are taken for as large as the first one.
    eventBus.on('pagesloaded', () => {
      this.applyZoom();
      this.centerPage();
    });
    eventBus.on('updateviewarea', () => this.tellView());
    eventBus.on('pagerendered', () => this.tellView());
    if (onPinchEnd) {
      this.followFingers(onPinchEnd);
    }
  }

  private followFingers(onEnd: (factor: number) => void): void {
    listenToPinch(
      this.options.area,
      this.listening.signal,
      ({ factor, clientX, clientY }) => {
        const { currentScale } = this.viewer;
        this.scalePages(() => currentScale);
        this.pinchedScale = this.limitZoom((this.pinchedScale ?? currentScale) * factor);
        this.viewer.updateScale({
          scaleFactor: this.pinchedScale / currentScale,
          drawingDelay: PINCH_DELAY,
          origin: [clientX, clientY - this.covered().top],
        });
      },
      () => {
        this.pinchedScale = undefined;
        onEnd(this.viewer.currentScale);
      },
    );
  }

  /** Ends once the pages can be seen, and answers how many there are. */
  async load(): Promise<number> {
    const { area, preparePage, thread } = this.options;
    const threadFailure = new Promise<never>((_, reject) =>
      thread.addEventListener('error', () => reject(new Error('The script that reads PDFs has failed'))),
    );
    this.pdf = await Promise.race([this.loading.promise, threadFailure]);
    // The viewer would wait for a broken one for ever.
    await this.pdf.getPage(1);
    this.links.setDocument(this.pdf);
    this.viewer.setDocument(this.pdf);
    await this.viewer.firstPagePromise;
    for (let index = 0; index < this.pdf.numPages; index++) {
      preparePage(this.viewer.getPageView(index).div, index + 1);
    }
    this.resizing.observe(area);
    this.applyZoom();
    return this.pdf.numPages;
  }

  setZoom(zoom: PdfZoom): void {
    this.zoom = zoom;
    this.applyZoom();
  }

  setLayout(layout: PdfLayout): void {
    this.viewer.scrollMode = layout === 'page' ? ScrollMode.PAGE : ScrollMode.VERTICAL;
    this.viewer.spreadMode = layout === 'pairs' ? SpreadMode.ODD : SpreadMode.NONE;
    this.applyZoom();
  }

  goTo(page: number): void {
    this.viewer.currentPageNumber = page;
  }

  /** A picture of a page, so many pixels wide; without a width one pixel for each point. */
  async drawThumbnail(number: number, canvas: HTMLCanvasElement, width?: number): Promise<void> {
    const { pdf } = this;
    await this.whileOpen(async () => {
      const page = await pdf!.getPage(number);
      await drawPage(page, canvas, width ? width / page.getViewport({ scale: 1 }).width : 1);
    });
  }

  async print(title = ''): Promise<void> {
    const { pdf } = this;
    await this.whileOpen(() => printPdf(pdf!, title, this.listening.signal));
  }

  dispose(): void {
    this.listening.abort();
    this.resizing.disconnect();
    this.links.setDocument(null);
    this.viewer.setDocument(null as never);
    void this.loading.destroy().finally(() => this.options.thread.terminate());
  }

  /** Whatever is still being drawn when the document closes is given up. */
  private async whileOpen(work: () => Promise<void>): Promise<void> {
    try {
      await work();
    } catch (error) {
      if (!this.listening.signal.aborted) {
        throw error;
      }
    }
  }

  private applyZoom(): void {
    const page = this.viewer.getPageView(this.viewer.currentPageNumber - 1);
    // Until it is displayed, the area has no size, and nothing can be drawn.
    if (page && this.options.area.clientWidth) {
      const { zoom } = this;
      const scaleOf = (each: PDFPageView) => this.limitZoom(each.scale * this.enlargement(each));
      const scale = typeof zoom === 'number' ? this.limitZoom(zoom) : scaleOf(page);
      this.viewer.currentScale = scale;
      const { top } = page.div.getBoundingClientRect();
      this.scalePages(zoom === 'page-width' ? scaleOf : () => scale);
      // What stands above may have become higher or lower.
      this.options.area.scrollTop += page.div.getBoundingClientRect().top - top;
      this.viewer.update();
    }
  }

  /** Beside a wider one that has come, it would begin somewhere in the middle; one too wide itself is read from its left edge. */
  private centerPage(): void {
    const { area } = this.options;
    const page = this.viewer.getPageView(this.viewer.currentPageNumber - 1);
    // The document may have been closed meanwhile.
    if (page) {
      const { left, width } = page.div.getBoundingClientRect();
      const room = Math.max(0, area.clientWidth - width);
      area.scrollLeft += left - area.getBoundingClientRect().left - room / 2;
    }
  }

  /** The library knows one scale for all pages. */
  private scalePages(scaleOf: (page: PDFPageView) => number): void {
    const { currentScale, pagesCount } = this.viewer;
    const pages = Array.from({ length: pagesCount }, (_, index) => this.viewer.getPageView(index));
    const scales = pages.map(scaleOf);
    const hasOwnScales = scales.some((scale) => !isSame(scale, currentScale));
    if (hasOwnScales || this.hasOwnScales) {
      this.hasOwnScales = hasOwnScales;
      pages.forEach((page, index) => {
        const scale = scales[index] ?? currentScale;
        page.div.style.setProperty('--scale-factor', `${scale * PIXELS_PER_POINT}`);
        if (!isSame(page.scale, scale)) {
          page.update({ scale });
        }
      });
    }
  }

  private limitZoom(factor: number): number {
    return this.options.limitZoom?.(factor) ?? factor;
  }

  private tellView(): void {
    const { views } = this.viewer._getVisiblePages() as { views: { id: number; view: PDFPageView }[] };
    this.options.onView?.(
      views
        .map(({ id, view }) => ({ number: id, isDrawn: view.renderingState === RenderingStates.FINISHED }))
        .sort((one, other) => one.number - other.number),
    );
  }

  /** How much larger than it is a page can be drawn. */
  private enlargement({ width, height }: { width: number; height: number }): number {
    const { area, margin } = this.options;
    const covered = this.covered();
    const columns = this.viewer.spreadMode === SpreadMode.NONE ? 1 : 2;
    const byWidth = (area.clientWidth - 2 * margin() - GAP * (columns - 1)) / columns / width;
    const byHeight = (area.clientHeight - covered.top - covered.bottom) / height;
    return this.zoom === 'page-width' ? byWidth : Math.min(byWidth, byHeight);
  }

  private covered(): { top: number; bottom: number } {
    const { scrollPaddingTop, scrollPaddingBottom } = getComputedStyle(this.options.area);
    return { top: parseFloat(scrollPaddingTop) || 0, bottom: parseFloat(scrollPaddingBottom) || 0 };
  }
}

const isSame = (one: number, other: number) => Math.abs(one - other) < 1e-4 * one;
