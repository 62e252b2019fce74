import {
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
  SpreadMode,
} from 'pdfjs-dist/legacy/web/pdf_viewer.mjs';
import { listenToPinch } from '../../gestures/pinch';
import { drawPage } from './draw-page';
import { printPdf } from './print-pdf';
import { clampZoom, type ZoomSetting } from './zoom';

export interface PdfPagesOptions {
  /** What scrolls, with as much padding for it as others cover of its edges; its first child takes the pages. */
  area: HTMLDivElement;
  url: string;
  /** For screen readers. */
  pageName: (number: number) => string;
  /** Asked once more when the answer was wrong. */
  askForPassword: (wasWrong: boolean) => Promise<string>;
  onPage: (number: number) => void;
  /** 1 is the size on paper. */
  onZoom: (factor: number) => void;
  /** Fingers have chosen a size of their own. */
  onPinchEnd: (factor: number) => void;
}

/** Fonts and encodings that a document may refer to without bringing them. */
const DATA = '/assets/pdf';
/** Beside and between pages. */
const GAP = 8;
/** In milliseconds, until pages are drawn sharply while fingers still change their size. */
const PINCH_DELAY = 400;

/** The page names are set by us, and the viewer has no other texts. */
const noTexts = { pause: () => undefined, resume: () => undefined } as unknown as GenericL10n;

/** A document that scrolls, drawn page by page as it comes into sight. */
export class PdfPages {
  private readonly listening = new AbortController();
  private readonly thread = new Worker(new URL('./pdf.worker', import.meta.url), { type: 'module' });
  private readonly loading: PDFDocumentLoadingTask;
  private readonly links: PDFLinkService;
  private readonly viewer: PDFViewer;
  private readonly resizing = new ResizeObserver(() => this.applyZoom());
  private pdf?: PDFDocumentProxy;
  private zoom: ZoomSetting = 'page-fit';
  /** What fingers ask for; the viewer rounds it, and would lose many small steps. */
  private pinchedScale?: number;

  constructor(private readonly options: PdfPagesOptions) {
    const { area, url, askForPassword } = options;
    this.loading = getDocument({
      url,
      worker: new PDFWorker({ port: this.thread as never }),
      verbosity: VerbosityLevel.ERRORS,
      cMapUrl: `${DATA}/cmaps/`,
      standardFontDataUrl: `${DATA}/standard_fonts/`,
      wasmUrl: `${DATA}/wasm/`,
    });
    this.loading.onPassword = (answer: (password: string) => void, reason: number) =>
      void askForPassword(reason === PasswordResponses.INCORRECT_PASSWORD).then(answer);

    const eventBus = new EventBus();
    this.links = new PDFLinkService({ eventBus, externalLinkTarget: LinkTarget.BLANK });
    this.viewer = new PDFViewer({
      container: area,
      eventBus,
      linkService: this.links,
      l10n: noTexts,
      removePageBorders: true,
      annotationMode: AnnotationMode.ENABLE,
    });
    this.links.setViewer(this.viewer);
    eventBus.on('pagechanging', ({ pageNumber }: { pageNumber: number }) => options.onPage(pageNumber));
    eventBus.on('scalechanging', ({ scale }: { scale: number }) => options.onZoom(scale));
    eventBus.on('textlayerrendered', ({ source }: { source: PDFPageView }) => {
      // The keys that scroll reach all pages; a link in the document may still focus one.
      if (source.textLayer) {
        source.textLayer.div.tabIndex = -1;
      }
    });
    listenToPinch(
      area,
      this.listening.signal,
      ({ factor, clientX, clientY }) => {
        const { currentScale } = this.viewer;
        this.pinchedScale = clampZoom((this.pinchedScale ?? currentScale) * factor);
        this.viewer.updateScale({
          scaleFactor: this.pinchedScale / currentScale,
          drawingDelay: PINCH_DELAY,
          origin: [clientX, clientY - this.covered().top],
        });
      },
      () => {
        this.pinchedScale = undefined;
        options.onPinchEnd(this.viewer.currentScale);
      },
    );
  }

  /** Ends once the pages can be seen, and answers how many there are. */
  async load(): Promise<number> {
    this.pdf = await this.loading.promise;
    this.links.setDocument(this.pdf);
    this.viewer.setDocument(this.pdf);
    await this.viewer.firstPagePromise;
    const { area, pageName } = this.options;
    for (let index = 0; index < this.pdf.numPages; index++) {
      this.viewer.getPageView(index).div.setAttribute('aria-label', pageName(index + 1));
    }
    this.resizing.observe(area);
    this.applyZoom();
    return this.pdf.numPages;
  }

  setZoom(zoom: ZoomSetting): void {
    this.zoom = zoom;
    this.applyZoom();
  }

  setSideBySide(isSideBySide: boolean): void {
    this.viewer.spreadMode = isSideBySide ? SpreadMode.ODD : SpreadMode.NONE;
    this.applyZoom();
  }

  goTo(page: number): void {
    this.viewer.currentPageNumber = page;
  }

  /** A small picture of a page, so many pixels wide. */
  async drawThumbnail(number: number, canvas: HTMLCanvasElement, width: number): Promise<void> {
    const { pdf } = this;
    await this.whileOpen(async () => {
      const page = await pdf!.getPage(number);
      await drawPage(page, canvas, width / page.getViewport({ scale: 1 }).width);
    });
  }

  async print(): Promise<void> {
    const { pdf } = this;
    await this.whileOpen(() => printPdf(pdf!, this.listening.signal));
  }

  dispose(): void {
    this.listening.abort();
    this.resizing.disconnect();
    this.links.setDocument(null);
    this.viewer.setDocument(null as never);
    void this.loading.destroy().finally(() => this.thread.terminate());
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
    if (page) {
      this.viewer.currentScale = clampZoom(
        typeof this.zoom === 'number' ? this.zoom / 100 : page.scale * this.enlargement(page),
      );
    }
  }

  /** How much larger than it is a page can be drawn. */
  private enlargement({ width, height }: { width: number; height: number }): number {
    const { area } = this.options;
    const covered = this.covered();
    const columns = this.viewer.spreadMode === SpreadMode.NONE ? 1 : 2;
    const byWidth = (area.clientWidth - GAP * (columns + 1)) / columns / width;
    const byHeight = (area.clientHeight - covered.top - covered.bottom) / height;
    return this.zoom === 'page-width' ? byWidth : Math.min(byWidth, byHeight);
  }

  private covered(): { top: number; bottom: number } {
    const { scrollPaddingTop, scrollPaddingBottom } = getComputedStyle(this.options.area);
    return { top: parseFloat(scrollPaddingTop) || 0, bottom: parseFloat(scrollPaddingBottom) || 0 };
  }
}
