/*
 * Renders one entry of the gallery: a spinner until it is loaded, then a picture that can be
 * enlarged or a video with its own controls. Frame and picture exist only in the image branch, and
 * whenever they appear a new `ZoomedPicture` is bound to them. Double taps, pinches and keys all
 * work on that object, and the outputs tell the outside what became of it. The end of a gesture is
 * told with a delay, so that listeners further out still judge the touch by the state before it.
 */
import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  type ElementRef,
  input,
  output,
  viewChild,
} from '@angular/core';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { SpinnerComponent } from '../../feedback/spinner.component';
import { TapDirective } from '../../gestures/tap.directive';
import { MediaDownloadDisabledDirective } from '../../media/media-download-disabled.directive';
import { enterFullScreen, exitFullScreen } from './full-screen-video';
import { type SliderMediaItem } from './media-items';
import { ZoomedPicture } from './zoomed-picture';

/** The picture or video on show. */
@Component({
  selector: 'kavo-media-gallery-slide',
  imports: [MediaDownloadDisabledDirective, SpinnerComponent, TapDirective, TranslatePipe],
  template: `
    @if (!slide().loaded) {
      <div class="waiting"><kavo-spinner [diameter]="44" [strokeWidth]="2" /></div>
    } @else if (slide().type === 'image') {
      <div
        #frame
        class="frame"
        kavoTap
        (doubleTap)="onImageDoubleTap($event)"
        (touchstart)="onTouchStart($event)"
        (touchend)="onTouchEnd($event)"
        (touchcancel)="onTouchEnd($event)"
      >
        <img
          #picture
          [src]="slide().imageUrl"
          [alt]="slide().name"
          [kavoMediaDownloadDisabled]="!slide().download"
        />
      </div>
    } @else {
      <video
        #video
        controls
        playsinline
        preload="metadata"
        controlslist="nodownload"
        disablepictureinpicture
        [attr.aria-label]="slide().name"
        [poster]="slide().imageUrl"
        [kavoMediaDownloadDisabled]="!slide().download"
        (click)="$event.stopPropagation()"
        (play)="onVideoStart(video)"
        (pause)="showElementsChange.emit(true)"
        (ended)="onVideoStop()"
      >
        <source type="video/mp4" [src]="slide().videoUrl" />
        {{ 'GALLERY.noVideo' | translate }}
        <a download [href]="slide().videoUrl">{{ 'GALLERY.noVideoLink' | translate }}</a>.
      </video>
    }
  `,
  styleUrl: '../viewer.scss',
  styles: `
    :host {
      position: absolute;
      inset: 0;
      overflow: hidden;
    }

    /* Rows of a given height: one that grows with its picture would cut off what is taller than the window. */
    :host,
    .frame {
      display: grid;
      grid-template: 100% / 100%;
      place-items: center;
    }

    .frame,
    video {
      width: 100%;
      height: 100%;
    }

    img {
      max-width: 100%;
      max-height: 100%;
      object-fit: contain;
      user-select: none;
    }
  `,
  host: { class: 'slide' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MediaGallerySlideComponent {
  readonly slide = input.required<SliderMediaItem>();
  /** Whether what lies over the picture is to be seen. */
  readonly showElementsChange = output<boolean>();
  readonly mediaOnDoubleTap = output();
  /** Also told while fingers are still at it, so that their way is taken for no swipe. */
  readonly mediaIsZoomed = output<boolean>();

  private readonly frame = viewChild<ElementRef<HTMLElement>>('frame');
  private readonly picture = viewChild<ElementRef<HTMLElement>>('picture');
  private readonly isMobile = isMobileDevice();
  /**
   * Missing until a picture has been rendered; `scale` then answers 1, and moving or toggling does
   * nothing.
   */
  private zoom?: ZoomedPicture;
  private isPinching = false;

  constructor() {
    // Runs after rendering, when the elements exist, and again when either view child changes. The
    // cleanup disposes of the zoom of the former elements before a new one is bound, and also when
    // the component goes.
    afterRenderEffect((onCleanup) => {
      const [frame, picture] = [this.frame(), this.picture()];
      if (frame && picture) {
        const zoom = new ZoomedPicture(frame.nativeElement, picture.nativeElement);
        this.zoom = zoom;
        onCleanup(() => zoom.dispose());
      }
    });
  }

  /** As a double tap does; for keys. */
  toggleZoom(): void {
    this.onImageDoubleTap();
  }

  /** Moves the enlarged picture by so many pixels. */
  movePicture(x: number, y: number): void {
    this.zoom?.move(x, y);
  }

  protected onImageDoubleTap(point?: MouseEvent): void {
    // Enlarges from a scale of exactly 1 and otherwise resets: a picture pinched to 2 goes back to
    // 1, not on to 3. Without a point, as from the keys, it grows around its middle.
    this.zoom?.toggle(point);
    // Whoever listens further out hears of the tap first.
    setTimeout(() => {
      // Read inside the timeout, after the toggle, so it tells the new state.
      this.mediaIsZoomed.emit(this.scale() > 1);
      this.mediaOnDoubleTap.emit();
    });
  }

  protected onTouchStart({ touches }: TouchEvent): void {
    // One finger may still become a tap or a swipe; the second makes it a pinch.
    if (touches.length > 1) {
      this.isPinching = true;
      this.mediaIsZoomed.emit(true);
    }
  }

  protected onTouchEnd({ touches }: TouchEvent): void {
    // `touches` holds the fingers still down. Lifting one of two leaves a length of 1, so the
    // pinch lasts until the last finger is gone or the touch is cancelled.
    if (this.isPinching && touches.length === 0) {
      this.isPinching = false;
      // The same touch is still to be judged as a swipe by whoever listens further out.
      setTimeout(() => this.onImagePinch());
    }
  }

  protected onVideoStart(video: HTMLVideoElement): void {
    this.showElementsChange.emit(false);
    if (this.isMobile) {
      // Need not be awaited: `enterFullScreen` catches a refusal itself.
      void enterFullScreen(video);
    }
  }

  protected onVideoStop(): void {
    this.showElementsChange.emit(true);
    if (this.isMobile) {
      // Does nothing if the viewer has already left full screen, as `exitFullScreen` looks for a
      // full-screen element first.
      void exitFullScreen();
    }
  }

  /**
   * The two outputs part ways below 1. At 2 it tells zoomed and hides the elements, at 1 not
   * zoomed and shows them, but at 0.5 it tells zoomed and still shows them.
   */
  private onImagePinch(): void {
    this.mediaIsZoomed.emit(this.scale() !== 1);
    this.showElementsChange.emit(this.scale() <= 1);
  }

  private scale(): number {
    return this.zoom?.scale ?? 1;
  }
}
