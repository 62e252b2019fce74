import {
  ChangeDetectionStrategy,
  Component,
  CUSTOM_ELEMENTS_SCHEMA,
  type ElementRef,
  output,
  viewChild,
} from '@angular/core';

/** The strip of what is highlighted; its slides are `vorno-carousel-slide` elements with ids. */
@Component({
  selector: 'kavo-carousel',
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  template: `
    <vorno-carousel #carousel (activeSlidesChange)="onSlides($event)"><ng-content /></vorno-carousel>
  `,
  styles: `
    :host {
      display: grid;
      justify-content: center;
      padding: var(--s-space-24);
    }

    vorno-carousel {
      width: 100%;
      max-width: 568px;
      max-height: 17.75rem;
      padding-block: var(--s-space-24);
      overflow: clip;
      border-radius: 24px;
      background: var(--surface);
      box-shadow: var(--shadow-l);
    }

    @media (max-width: 600px) {
      :host {
        padding: 0;
      }

      vorno-carousel {
        max-width: 600px;
        overflow: auto;
        background: none;
        box-shadow: none;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CarouselComponent {
  readonly activeSlideChange = output<string>();

  private readonly carousel =
    viewChild.required<ElementRef<HTMLElement & { scrollToSlide(id: string): Promise<void> }>>('carousel');

  /** Does nothing where no slide has this id. */
  scrollToPost(id: string): void {
    void this.carousel().nativeElement.scrollToSlide(id);
  }

  protected onSlides(event: Event): void {
    const [first] = (event as CustomEvent<HTMLElement[]>).detail;
    if (first) {
      this.activeSlideChange.emit(first.id);
    }
  }
}
