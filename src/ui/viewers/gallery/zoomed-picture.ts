import Panzoom, { type PanzoomObject } from '@panzoom/panzoom';

const LARGEST_SCALE = 3;
const SMALLEST_SCALE = 0.5;

/** A picture in the middle of its frame, drawn larger and moved about by fingers, mouse and keys. */
export class ZoomedPicture {
  private readonly zoom: PanzoomObject;

  constructor(
    private readonly frame: HTMLElement,
    private readonly picture: HTMLElement,
  ) {
    this.zoom = Panzoom(frame, {
      maxScale: LARGEST_SCALE,
      minScale: SMALLEST_SCALE,
      step: 0.5,
      panOnlyWhenZoomed: true,
      cursor: '',
      // Whoever listens further out still has to hear of it.
      handleStartEvent: (event: Event) => event.preventDefault(),
    });
    frame.addEventListener('panzoomend', () => this.settle());
  }

  get scale(): number {
    return this.zoom.getScale();
  }

  /** To its full size and back, around a point of the screen or its middle. */
  toggle(point?: { clientX: number; clientY: number }): void {
    if (this.scale !== 1) {
      this.zoom.reset();
      return;
    }
    const { left, top, width, height } = this.frame.getBoundingClientRect();
    const focal = point && {
      x: (point.clientX - left - width / 2) * LARGEST_SCALE,
      y: (point.clientY - top - height / 2) * LARGEST_SCALE,
    };
    this.zoom.zoom(LARGEST_SCALE, { animate: true, focal });
    this.settle();
  }

  /** By pixels of the screen. */
  move(x: number, y: number): void {
    const pan = this.zoom.getPan();
    this.settle({ x: pan.x + x / this.scale, y: pan.y + y / this.scale });
  }

  /** Brings the picture back to where it fills as much of the frame as it can. */
  private settle({ x, y } = this.zoom.getPan()): void {
    const { frame, picture, scale } = this;
    const within = (value: number, size: number, room: number) => {
      const most = Math.max(0, (size * scale - room) / 2 / scale);
      return Math.min(most, Math.max(-most, value));
    };
    this.zoom.pan(
      within(x, picture.offsetWidth, frame.offsetWidth),
      within(y, picture.offsetHeight, frame.offsetHeight),
      { animate: true, force: true },
    );
  }

  dispose(): void {
    this.zoom.destroy();
  }
}
