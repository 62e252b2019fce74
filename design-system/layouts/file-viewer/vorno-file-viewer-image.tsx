/*
 * Shows one image and passes what wheel, pointer and fingers do on it to a `ZoomedImage`, which
 * answers for the zoom. The component itself keeps whether the image is loading or has failed: a
 * new `file` resets that, and the image's load and error events settle it. `ZoomedImage` needs the
 * drawn `img`, so it is made after the first render; until then gestures do nothing and the zoom
 * is told as 1.
 */
import {
  Component,
  Element,
  Event,
  type EventEmitter,
  Host,
  Listen,
  Method,
  Prop,
  State,
  Watch,
} from '@stencil/core';
import { ViewerState } from './viewer-state';
import { ZoomedImage } from './zoomed-image';

/** Shows an image, which is zoomed by the wheel, by two fingers or by a double click, and then moved. */
@Component({
  tag: 'vorno-file-viewer-image',
  styleUrls: ['viewer.css', 'vorno-file-viewer-image.css'],
  shadow: true,
})
export class VornoFileViewerImage {
  @Element() private readonly host!: HTMLVornoFileViewerImageElement;

  @Prop() readonly description: string = '';
  @Prop() readonly errorMessage: string = 'File could not be loaded.';
  @Prop() readonly file?: string;
  @Prop() readonly maxZoom: number = 3;

  @State() private loading = true;
  @State() private error = false;

  @Event() activate!: EventEmitter<HTMLVornoFileViewerImageElement>;

  private image!: HTMLImageElement;
  private zoomed?: ZoomedImage;

  componentDidLoad() {
    // The limit is handed over as a function, so a later change of `maxZoom` can count. An element
    // directly inside a shadow root has no parent element, and then the host takes that place.
    this.zoomed = new ZoomedImage(this.image, this.host.parentElement ?? this.host, () => this.maxZoom);
    this.activate.emit(this.host);
  }

  @Method()
  async getZoom(): Promise<number> {
    return this.zoomed?.zoom ?? 1;
  }

  @Method()
  async resetZoom(): Promise<void> {
    this.zoomed?.reset();
  }

  @Watch('file')
  onFileChange() {
    this.error = false;
    this.loading = true;
  }

  @Listen('dblclick')
  onDoubleClick(event: MouseEvent) {
    // Where several touches are possible at once, zooming is left to the pinch.
    if (navigator.maxTouchPoints <= 1) {
      this.zoomed?.clickTwice(event, this.host);
    }
  }

  @Listen('wheel', { passive: false })
  onWheel(event: WheelEvent) {
    this.zoomed?.turnWheel(event);
  }

  /**
   * Not passive, or `preventDefault` would be ignored and the browser would scroll or zoom the
   * page itself. Preventing the touch also keeps the browser from making mouse events of it.
   */
  @Listen('touchstart', { passive: false })
  onTouchStart(event: TouchEvent) {
    event.preventDefault();
    this.zoomed?.beginPinch(event);
  }

  @Listen('touchmove', { passive: false })
  onTouchMove(event: TouchEvent) {
    event.preventDefault();
    this.zoomed?.movePinch(event);
  }

  /**
   * Comes for a single lifted finger too, so the pinch ends with the first one.
   */
  @Listen('touchend', { passive: false })
  onTouchEnd(event: TouchEvent) {
    event.preventDefault();
    this.zoomed?.endPinch();
  }

  @Listen('pointerdown')
  onPointerDown(event: PointerEvent) {
    this.zoomed?.beginDrag(event);
  }

  /**
   * Moves also come while no button is held; `endDrag` is what stops the image from following
   * them.
   */
  @Listen('pointermove', { passive: false })
  onPointerMove(event: PointerEvent) {
    this.zoomed?.drag(event);
  }

  /** Wherever the button is released. */
  @Listen('pointerup', { target: 'window' })
  @Listen('pointercancel', { target: 'window' })
  // Its menu keeps the release of the button.
  @Listen('contextmenu', { target: 'window' })
  onPointerUp() {
    this.zoomed?.endDrag();
  }

  render() {
    return (
      <Host>
        <img
          alt={this.description}
          draggable={false}
          onError={() => this.settle(true)}
          onLoad={() => this.settle(false)}
          ref={(image) => (this.image = image ?? this.image)}
          src={this.file}
        />
        <ViewerState error={this.error} loading={this.loading && !!this.file} message={this.errorMessage} />
      </Host>
    );
  }

  /**
   * Ends the loading either way, so that the spinner goes. While `file` is undefined the image
   * fires neither event, which is why `render` asks for `file` as well before it shows the
   * spinner.
   */
  private settle(hasFailed: boolean) {
    this.error = hasFailed;
    this.loading = false;
    // A drawing without a size of its own would shrink to nothing.
    this.image.width = this.image.naturalWidth;
  }
}
