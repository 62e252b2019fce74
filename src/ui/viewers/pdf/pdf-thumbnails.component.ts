import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  Directive,
  ElementRef,
  inject,
  input,
  type OnInit,
  output,
} from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { filter, take } from 'rxjs';
import { type PdfPages } from 'vorno-design-system/viewers/pdf-pages';
import { DeferLoadService } from '../../lists/defer-load.service';
import { InitDeferLoadDirective } from '../../lists/init-defer-load.directive';

const WIDTH = 128;

/** Draws a page once it comes into sight. */
@Directive({ selector: 'canvas[kavoPdfThumbnail]' })
export class PdfThumbnailDirective implements OnInit {
  readonly kavoPdfThumbnail = input.required<number>();
  readonly pages = input.required<PdfPages>();

  private readonly sight = inject(DeferLoadService);
  private readonly canvas = inject<ElementRef<HTMLCanvasElement>>(ElementRef).nativeElement;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.sight.unobserve(this.canvas));
  }

  ngOnInit(): void {
    this.sight
      .observe(this.canvas)
      .pipe(filter(Boolean), take(1))
      .subscribe(
        () => void this.pages().drawThumbnail(this.kavoPdfThumbnail(), this.canvas, WIDTH * devicePixelRatio),
      );
  }
}

/** Every page in small, to go there. */
@Component({
  selector: 'kavo-pdf-thumbnails',
  imports: [InitDeferLoadDirective, PdfThumbnailDirective, TranslatePipe],
  template: `
    <nav class="scroll" kavoInitDeferLoad [attr.aria-label]="'PDF.pages' | translate">
      @for (number of numbers(); track number) {
        <button
          type="button"
          [attr.aria-label]="'PDF.page' | translate: { number }"
          [attr.aria-current]="number === currentPage() ? 'page' : null"
          (click)="pageClick.emit(number)"
        >
          <canvas width="210" height="297" [kavoPdfThumbnail]="number" [pages]="pages()"></canvas>
          <span class="num" aria-hidden="true">{{ number }}</span>
        </button>
      }
    </nav>
  `,
  styles: `
    nav {
      display: grid;
      justify-items: center;
      align-content: start;
      gap: 12px;
      height: 100%;
      padding: calc(var(--viewer-header-height) + 12px) 8px 12px;
      background: #323236;
    }

    button {
      scroll-margin-block: calc(var(--viewer-header-height) + 12px) 12px;
      display: grid;
      justify-items: center;
      gap: 4px;
      padding: 6px;
      border-radius: 8px;
      color: white;
      font: var(--font-caption);
    }

    [aria-current] {
      background: rgb(255 255 255 / 24%);
    }

    canvas {
      width: 128px;
      background: white;
    }

    @media (hover: hover) {
      button:hover {
        background: rgb(255 255 255 / 16%);
      }
    }

    :focus-visible {
      outline-color: white;
      outline-offset: -2px;
    }

    @media (forced-colors: active) {
      [aria-current] {
        border: 2px solid;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PdfThumbnailsComponent {
  readonly pages = input.required<PdfPages>();
  readonly totalPages = input.required<number>();
  readonly currentPage = input.required<number>();
  readonly pageClick = output<number>();

  protected readonly numbers = computed(() =>
    Array.from({ length: this.totalPages() }, (_, index) => index + 1),
  );

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterRenderEffect(() => {
      this.currentPage();
      element.querySelector('[aria-current]')?.scrollIntoView({ block: 'nearest' });
    });
  }
}
