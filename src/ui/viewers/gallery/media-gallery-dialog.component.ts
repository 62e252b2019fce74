/*
 * Shows a list of pictures and videos one at a time and moves through it by swipes and keys. The
 * selected index drives the loading: when it changes, an entry that is not yet loaded is fetched
 * and then marked, upon which the slide swaps its spinner for the picture or video. Entries are
 * replaced through `change` and not altered in place, so that the computed values follow. An
 * enlarged picture takes the arrow keys for itself and blocks swipes. A newly chosen file goes out
 * through `avatarChange`, and its upload is reported back through `setImage`.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  inject,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { isIosNative, isSafari } from '@kavo/platform/device/platform-flags';
import { loadImage } from '@kavo/platform/media/load-image';
import { loadImagePatiently } from '@kavo/platform/media/load-image-patiently';
import { getFilesFromEvent } from '@kavo/platform/page/files-from-event';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { catchError, EMPTY, from, fromEvent, map, type Observable, of, switchMap } from 'rxjs';
import { DIALOG_DATA, DialogReference } from '../../dialogs/dialog-reference';
import { ContentComponent } from '../../frame/content.component';
import { PageComponent } from '../../frame/page.component';
import { OnSwipeDirective } from '../../gestures/on-swipe.directive';
import { OnVerticalSwipeDirective } from '../../gestures/on-vertical-swipe.directive';
import { TapDirective } from '../../gestures/tap.directive';
import { IconComponent } from '../../icon/icon.component';
import { OverlayToggle } from '../overlay-toggle';
import { ViewerHeaderComponent } from '../viewer-header.component';
import { MediaGallerySlideComponent } from './media-gallery-slide.component';
import { type MediaGalleryDialogData, type SliderMediaItem } from './media-items';

type Direction = 'next' | 'prev';

/** How far a key moves an enlarged picture. */
const STEP = 80;

@Component({
  selector: 'kavo-media-gallery-dialog',
  imports: [
    ContentComponent,
    IconComponent,
    MediaGallerySlideComponent,
    OnSwipeDirective,
    OnVerticalSwipeDirective,
    PageComponent,
    TapDirective,
    TranslatePipe,
    ViewerHeaderComponent,
  ],
  templateUrl: './media-gallery-dialog.component.html',
  styleUrls: ['../viewer.scss', './media-gallery-dialog.component.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MediaGalleryDialogComponent {
  readonly avatarChange = output<File>();

  protected readonly dialog = inject(DialogReference);
  private readonly data = inject(DIALOG_DATA) as MediaGalleryDialogData;

  /**
   * Copies, so that the list handed to the dialog stays as it was while `loaded` changes here.
   */
  protected readonly sliderMedia = signal(
    this.data.sliderMedia.map((entry): SliderMediaItem => ({ ...entry, loaded: false })),
  );
  protected readonly selectedMediaIndex = signal(this.data.startIndex);
  /**
   * The `!` needs a list that is not empty and a `startIndex` within it; from there on `navigate`
   * keeps the index in range.
   */
  protected readonly selected = computed(() => this.sliderMedia()[this.selectedMediaIndex()]!);
  protected readonly isFirstSlide = computed(() => this.selectedMediaIndex() === 0);
  protected readonly isLastSlide = computed(
    () => this.selectedMediaIndex() === this.sliderMedia().length - 1,
  );
  protected readonly canEditMedia = this.data.changeEnabled;
  protected readonly overlay = new OverlayToggle();
  protected readonly isZoomed = signal(false);
  protected readonly lastDirection = signal<Direction | undefined>(undefined);
  /** The band of light that shows at the end of the list. */
  protected readonly edgeEffect = signal<'' | 'edge__start' | 'edge__end'>('');
  /** There the header would cover the video's own controls. */
  protected readonly showVideoBelowHeader = computed(
    () => this.selected().type === 'video' && (isSafari || isIosNative),
  );

  private readonly slide = viewChild(MediaGallerySlideComponent);

  constructor() {
    // Pages below listen at the document: what is pressed here ends before it.
    const keys = fromEvent<KeyboardEvent>(document.body, 'keydown').subscribe((event) => this.onKey(event));
    // The key that closes the gallery is still on its way then.
    inject(DestroyRef).onDestroy(() => setTimeout(() => keys.unsubscribe()));
    // `switchMap` drops a load once its entry has been left, so a late answer marks nothing. That
    // entry stays unloaded, and coming back to it starts its load again. The index travels with
    // the load, so the mark goes to the entry the load was for.
    toObservable(this.selectedMediaIndex)
      .pipe(
        switchMap((index) => this.load(this.sliderMedia()[index]!).pipe(map(() => index))),
        takeUntilDestroyed(),
      )
      .subscribe((index) => this.change(index, { loaded: true }));
  }

  /** How the upload of the picture on show goes. When it fails, the former one returns. */
  setImage({ status, previewUrl }: { status: string; previewUrl?: string }): void {
    const index = this.selectedMediaIndex();
    if (status === 'Loading') {
      this.change(index, { loaded: false });
    } else if (status === 'Done') {
      // Without a `previewUrl` nothing is spread, and the address stays what it was.
      this.change(index, { loaded: true, ...(previewUrl && { imageUrl: previewUrl }) });
    } else if (status === 'Error') {
      // 'Loading' left `imageUrl` alone, so lifting the spinner is enough to bring the former
      // picture back.
      this.change(index, { loaded: true });
    }
  }

  protected navigate(event: Event, direction: Direction): void {
    if (this.sliderMedia().length < 2 || !this.isSwipeable()) {
      return;
    }
    const isAtEnd = direction === 'next' ? this.isLastSlide() : this.isFirstSlide();
    if (!isAtEnd) {
      this.edgeEffect.set('');
      this.lastDirection.set(direction);
      // Stays within the list because the ends were ruled out above: of three entries, 'next' goes
      // from 0 to 1 to 2 and no further.
      this.selectedMediaIndex.update((index) => index + (direction === 'next' ? 1 : -1));
    } else if (event.type.startsWith('touch')) {
      // Only a finger gets the band of light; `keydown` does not start with 'touch', so an arrow
      // key just stops at the end.
      this.edgeEffect.set(direction === 'next' ? 'edge__start' : 'edge__end');
    }
  }

  protected onVerticalSwipe(): void {
    if (this.isSwipeable()) {
      this.dialog.close();
    }
  }

  protected onFileChange(event: Event): void {
    const [file] = getFilesFromEvent(event);
    // When no file was chosen, nothing is told.
    if (file) {
      this.avatarChange.emit(file);
    }
  }

  private onKey(event: KeyboardEvent): void {
    // Has to come before the returns below, so that keys the gallery does not use are kept from
    // the pages below too.
    event.stopPropagation();
    const { key } = event;
    // Shortcuts such as Ctrl and + stay with the browser, as their default is not prevented.
    if (event.altKey || event.ctrlKey || event.metaKey) {
      return;
    }
    if (key === 'Tab') {
      this.overlay.isShown.set(true);
    } else if (key === '+' || key === '-') {
      // `toggleZoom` only switches over, so each key may act in one state alone: '+' while not
      // enlarged (true against false), '-' while enlarged (false against true). Without this a
      // second '+' would shrink the picture again.
      if ((key === '+') !== this.isZoomed()) {
        this.slide()?.toggleZoom();
      }
    } else if (key.startsWith('Arrow')) {
      event.preventDefault();
      this.onArrow(event);
    }
  }

  private onArrow(event: KeyboardEvent): void {
    const [x, y] = arrows[event.key] ?? [0, 0];
    if (this.isZoomed()) {
      // The keys move the view, so the picture goes the other way: ArrowRight is [1, 0] and shifts
      // it by -80 pixels, which brings its right part into sight.
      this.slide()?.movePicture(-x * STEP, -y * STEP);
    } else if (x) {
      // Up and down have an `x` of 0 and do nothing unless the picture is enlarged.
      this.navigate(event, x > 0 ? 'next' : 'prev');
    }
  }

  /** While somebody moves an enlarged picture, or a video that fills the screen, no way of the finger is a swipe. */
  private isSwipeable(): boolean {
    return !this.isZoomed() && !document.fullscreenElement;
  }

  private load({ imageUrl, loaded, type }: SliderMediaItem): Observable<unknown> {
    if (loaded) {
      // Ends without a value, so the subscriber changes nothing for an entry that is already
      // loaded.
      return EMPTY;
    }
    if (/^(blob|data):/.test(imageUrl)) {
      return of(true);
    }
    return type === 'video'
      ? // It plays without its poster.
        from(loadImage(imageUrl)).pipe(catchError(() => of(true)))
      : loadImagePatiently(imageUrl);
  }

  /**
   * Builds a new array and a new entry at `index`; the others keep their identity. A signal handed
   * the same array again would not notify its readers.
   */
  private change(index: number, change: Partial<SliderMediaItem>): void {
    this.sliderMedia.update((entries) =>
      entries.map((entry, at) => (at === index ? { ...entry, ...change } : entry)),
    );
  }
}

/**
 * As on the screen, `y` grows downwards.
 */
const arrows: Record<string, [x: number, y: number]> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};
