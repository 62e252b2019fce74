import {
  DestroyRef,
  Directive,
  ElementRef,
  inject,
  input,
  linkedSignal,
  type OnInit,
  output,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { loadImagePatiently } from '@kavo/platform/media/load-image-patiently';
import { DeferLoadService } from '@kavo/ui/lists/defer-load.service';
import { filter, finalize, map, type Observable, switchMap, take } from 'rxjs';

const PLACEHOLDER = '/assets/img/placeholder/loading.gif';

/**
 * Fetches a picture when it comes near the sight, and again until it has come. Something around it must provide the
 * `DeferLoadService`.
 */
@Directive({
  selector: 'img[kavoDeferImageLoad]',
  exportAs: 'kavoDeferImageLoad',
  host: {
    '[attr.src]': 'shown()',
    '[attr.data-src]': 'kavoDeferImageLoad()',
    '[class.image-is-loading]': 'shown() === placeholder',
  },
})
export class DeferImageLoadDirective implements OnInit {
  readonly kavoDeferImageLoad = input.required<string | undefined>();
  /** The address of the picture that is shown until the other one has come. */
  readonly src = input<string>();
  readonly deferLoaded = output<true>();

  protected readonly placeholder = PLACEHOLDER;
  /** A host may put something else in the place of a loaded picture. */
  readonly shown = linkedSignal(() => this.src() ?? PLACEHOLDER);

  private readonly element = inject<ElementRef<HTMLImageElement>>(ElementRef).nativeElement;
  private readonly visibility = inject(DeferLoadService);
  private readonly destroyRef = inject(DestroyRef);

  ngOnInit(): void {
    this.visibility
      .observe(this.element)
      .pipe(
        filter(Boolean),
        take(1),
        finalize(() => this.visibility.unobserve(this.element)),
        switchMap(() => this.load()),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe((address) => {
        this.shown.set(address);
        this.deferLoaded.emit(true);
      });
  }

  private load(): Observable<string> {
    const address = this.kavoDeferImageLoad();
    if (!address) {
      throw new Error('Actual image must be provided on kavoDeferImageLoad attribute!');
    }
    return loadImagePatiently(address).pipe(map(() => address));
  }
}
