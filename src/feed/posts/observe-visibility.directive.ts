import {
  afterNextRender,
  DestroyRef,
  Directive,
  ElementRef,
  inject,
  input,
  numberAttribute,
  output,
} from '@angular/core';

/** Tells once that the whole of an element has been in view, some time after it last moved in or out. */
@Directive({ selector: '[kavoObserveVisibility]' })
export class ObserveVisibilityDirective {
  /** Instead of the element that has the attribute. */
  readonly elementToObserve = input<HTMLElement>();
  readonly debounceTime = input(0, { transform: numberAttribute });
  readonly threshold = input(1, { transform: numberAttribute });

  readonly visible = output<HTMLElement>();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private timer?: ReturnType<typeof setTimeout>;
  private readonly observers: IntersectionObserver[] = [];

  constructor() {
    afterNextRender(() => this.observe(this.elementToObserve() ?? this.host));
    inject(DestroyRef).onDestroy(() => this.stop());
  }

  private observe(element: HTMLElement): void {
    this.watch(element, this.threshold(), ({ isIntersecting }) => {
      if (isIntersecting) {
        clearTimeout(this.timer);
        this.timer = setTimeout(() => this.measure(element), this.debounceTime());
      }
    });
  }

  /** What the first observer told last may have changed since, without crossing its threshold again. */
  private measure(element: HTMLElement): void {
    const measuring = this.watch(element, 1, ({ intersectionRatio }) => {
      measuring.disconnect();
      if (intersectionRatio === 1) {
        this.stop();
        this.visible.emit(element);
      }
    });
  }

  private watch(
    element: HTMLElement,
    threshold: number,
    report: (entry: IntersectionObserverEntry) => void,
  ): IntersectionObserver {
    const observer = new IntersectionObserver((entries) => entries.slice(-1).forEach(report), { threshold });
    observer.observe(element);
    this.observers.push(observer);
    return observer;
  }

  private stop(): void {
    clearTimeout(this.timer);
    this.observers.forEach((observer) => observer.disconnect());
  }
}
