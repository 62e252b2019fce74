import {
  ChangeDetectionStrategy,
  Component,
  CUSTOM_ELEMENTS_SCHEMA,
  type ElementRef,
  output,
  viewChild,
} from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';

/**
 * The strip of what is highlighted. Its slides are `vorno-carousel-slide` elements; those that can be returned to have
 * ids. It has its height from the start, and empty cards until the first slides are drawn.
 */
@Component({
  selector: 'kavo-carousel',
  imports: [TranslatePipe],
  template: `
    <div class="awaited"><i></i><i></i><i></i></div>
    <vorno-carousel
      #carousel
      [nextSlideButtonLabel]="'GALLERY.next' | translate"
      [previousSlideButtonLabel]="'GALLERY.previous' | translate"
      (activeSlidesChange)="onSlidesChange($event)"
    >
      <ng-content />
    </vorno-carousel>
  `,
  styles: `
    :host {
      --vorno-carousel-gap: 12px;
      --vorno-carousel-inset: 12px;

      position: relative;
      display: flow-root;
      height: 14.75rem;
      margin: 16px 0 4px;
    }

    .awaited {
      position: absolute;
      inset-inline: 0;
      display: flex;
      gap: var(--vorno-carousel-gap);
      height: 14.75rem;
      padding-inline: var(--vorno-carousel-inset);
      overflow: hidden;

      > i {
        flex: none;
        width: 15.5rem;
        border-radius: var(--radius-card);
        background: var(--surface);
        box-shadow: var(--shadow-m);
      }
    }

    :host:has(vorno-carousel-slide.hydrated) .awaited {
      display: none;
    }

    @media (min-width: 601px) {
      :host {
        --vorno-carousel-inset: 24px;

        width: min(100%, 568px);
        height: 17.75rem;
        margin: 24px auto 8px;
        padding: 1.5rem 0;
        border-radius: 24px;
        background: var(--surface);
        box-shadow: var(--shadow-m);
      }

      vorno-carousel {
        border-radius: inherit;
      }

      .awaited > i {
        background: var(--gray-100);
        box-shadow: none;
      }
    }
  `,
  host: { role: 'region' },
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CarouselComponent {
  /** The id of the first slide in view, each time the strip has come to rest at another one. */
  readonly activeSlideChange = output<string>();

  private readonly carousel = viewChild.required<ElementRef<HTMLVornoCarouselElement>>('carousel');

  /** Does nothing where no slide has this id. */
  scrollToPost(id: string): void {
    void this.carousel().nativeElement.scrollToSlide(id, 'instant');
  }

  protected onSlidesChange(event: Event): void {
    const [first] = (event as CustomEvent<HTMLVornoCarouselSlideElement[]>).detail;
    this.activeSlideChange.emit(first?.id ?? '');
  }
}
