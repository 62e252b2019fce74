import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  type ElementRef,
  ErrorHandler,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { stopEvent } from '@kavo/platform/page/stop-event';
import { TextService } from '@kavo/translations/text.service';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { type PdfPages } from 'vorno-design-system/viewers/pdf-pages';
import { DIALOG_DATA, DialogReference } from '../../dialogs/dialog-reference';
import { SpinnerComponent } from '../../feedback/spinner.component';
import { ContentComponent } from '../../frame/content.component';
import { PageComponent } from '../../frame/page.component';
import { TapDirective } from '../../gestures/tap.directive';
import { IconComponent } from '../../icon/icon.component';
import { OverlayToggle } from '../overlay-toggle';
import { ViewerHeaderComponent } from '../viewer-header.component';
import { PdfPasswordComponent } from './pdf-password.component';
import { PdfThumbnailsComponent } from './pdf-thumbnails.component';
import { clampZoom, maxZoom, minZoom, nextZoom, type ZoomSetting } from './zoom';

export interface PdfPreviewDialogData {
  /** On this page's own origin. */
  url: string;
  downloadPDFEnabled?: boolean;
  /** What screen readers call the document. */
  name?: string;
}

@Component({
  selector: 'kavo-pdf-preview-dialog',
  imports: [
    ContentComponent,
    IconComponent,
    PageComponent,
    PdfPasswordComponent,
    PdfThumbnailsComponent,
    SpinnerComponent,
    TapDirective,
    TranslatePipe,
    ViewerHeaderComponent,
  ],
  templateUrl: './pdf-preview-dialog.component.html',
  styleUrls: ['../viewer.scss', './pdf-preview-dialog.component.scss', './pdf-pages.scss'],
  host: { '(keydown.tab)': 'overlay.isShown.set(true)' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PdfPreviewDialogComponent {
  private readonly dialog = inject(DialogReference);
  private readonly snackbar = inject(SnackbarService);
  private readonly texts = inject(TextService);
  private readonly errorHandler = inject(ErrorHandler);
  private readonly destroyRef = inject(DestroyRef);

  protected readonly data = inject(DIALOG_DATA) as PdfPreviewDialogData;
  protected readonly downloadEnabled = this.data.downloadPDFEnabled ?? true;
  protected readonly isMobile = isMobileDevice();
  protected readonly maxZoom = maxZoom;
  protected readonly minZoom = minZoom;

  protected readonly overlay = new OverlayToggle();
  protected readonly loading = signal(true);
  protected readonly currentPage = signal(1);
  protected readonly totalPages = signal(0);
  protected readonly zoomSetting = signal<ZoomSetting>('page-fit');
  protected readonly currentZoomFactor = signal(1);
  protected readonly sidebarVisible = signal(false);
  protected readonly spreadMode = signal<'off' | 'odd'>('off');
  protected readonly isPrinting = signal(false);
  protected readonly pages = signal<PdfPages | undefined>(undefined);
  protected readonly passwordQuestion = signal<
    { wasWrong: boolean; answer: (password: string) => void } | undefined
  >(undefined);

  private readonly area = viewChild.required<ElementRef<HTMLDivElement>>('area');

  constructor() {
    afterNextRender(() => void this.open());
  }

  protected onZoom(event: Event, direction: 'in' | 'out' | 'full'): void {
    stopEvent(event);
    const zoom = this.zoomSetting();
    this.zoom(
      direction !== 'full'
        ? nextZoom(this.currentZoomFactor(), direction)
        : zoom === 'page-width'
          ? 'page-fit'
          : 'page-width',
    );
  }

  protected onDoubleTap(): void {
    this.overlay.cancel();
    if (this.isMobile) {
      this.zoom(this.zoomSetting() === 'page-fit' ? 200 : 'page-fit');
    }
  }

  protected toggleSidebar(): void {
    this.sidebarVisible.update((isVisible) => !isVisible);
  }

  protected toggleSpreadMode(): void {
    this.spreadMode.update((mode) => (mode === 'off' ? 'odd' : 'off'));
    this.pages()?.setLayout(this.spreadMode() === 'odd' ? 'pairs' : 'column');
  }

  protected async onPrint(): Promise<void> {
    this.isPrinting.set(true);
    try {
      await this.pages()?.print();
    } catch (error) {
      this.tellFailure(error);
    }
    this.isPrinting.set(false);
  }

  protected close(): void {
    this.dialog.close();
  }

  private zoom(setting: ZoomSetting): void {
    this.zoomSetting.set(setting);
    this.pages()?.setZoom(typeof setting === 'number' ? setting / 100 : setting);
  }

  private async open(): Promise<void> {
    try {
      const { PdfPages } = await import('vorno-design-system/viewers/pdf-pages');
      if (this.destroyRef.destroyed) {
        return;
      }
      const pages = new PdfPages({
        area: this.area().nativeElement,
        url: this.data.url,
        thread: new Worker(new URL('./pdf.worker', import.meta.url), { type: 'module' }),
        preparePage: (page, number) => (page.ariaLabel = this.texts.get('PDF.page', { number })),
        margin: () => 8,
        limitZoom: clampZoom,
        askForPassword: (wasWrong) => this.askForPassword(wasWrong),
        onPage: (number) => this.currentPage.set(number),
        onZoom: (factor) => this.currentZoomFactor.set(factor),
        onPinchEnd: (factor) => this.zoom(100 * factor),
      });
      this.destroyRef.onDestroy(() => pages.dispose());
      this.pages.set(pages);
      this.onLoadComplete(await pages.load());
    } catch (error) {
      this.onLoadError(error);
    }
  }

  private onLoadComplete(totalPages: number): void {
    this.totalPages.set(totalPages);
    this.loading.set(false);
    // The keys that scroll work at once.
    this.area().nativeElement.focus({ preventScroll: true });
  }

  private onLoadError(error: unknown): void {
    if (!this.destroyRef.destroyed) {
      this.tellFailure(error);
      this.close();
    }
  }

  private tellFailure(error: unknown): void {
    this.errorHandler.handleError(error);
    this.snackbar.dispatchStandard('ERROR.fileUploadHttpResponseError', { withTranslation: true });
  }

  private askForPassword(wasWrong: boolean): Promise<string> {
    return new Promise((resolve) => {
      const answer = (password: string) => {
        this.passwordQuestion.set(undefined);
        resolve(password);
      };
      this.passwordQuestion.set({ wasWrong, answer });
    });
  }
}
