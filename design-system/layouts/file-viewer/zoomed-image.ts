const WHEEL_PER_ZOOM = 100;
const PINCH_PER_ZOOM = 100;
/** As close to the plain image as a pinch may end without snapping back to it. */
const SNAP = 0.2;
const DOUBLE_CLICK_ZOOM = 2;

interface Point {
  x: number;
  y: number;
}

/**
 * How an image is zoomed and moved within its surroundings. It writes the image's style itself: nothing is rendered anew
 * while a wheel turns or a finger moves.
 */
export class ZoomedImage {
  zoom = 1;
  private pan: Point = { x: 0, y: 0 };
  private dragged?: Point;
  private pinch?: number;

  constructor(
    private readonly image: HTMLElement,
    private readonly container: HTMLElement,
    private readonly maxZoom: () => number,
  ) {}

  reset() {
    this.update({ zoom: 1 });
  }

  turnWheel(event: WheelEvent) {
    event.preventDefault();
    const zoom = this.limit(this.zoom - event.deltaY / WHEEL_PER_ZOOM);
    if (zoom > this.zoom) {
      // What is pointed at stays under the pointer.
      const share = (zoom - this.zoom) / (zoom - 1);
      const { left, right, top, bottom } = this.image.getBoundingClientRect();
      const [x = 0, y = 0] = getComputedStyle(this.image).transformOrigin.split(' ').map(parseFloat);
      this.zoomAbout({
        x: x + share * ((between(left, event.clientX, right) - left) / this.zoom - x),
        y: y + share * ((between(top, event.clientY, bottom) - top) / this.zoom - y),
      });
      this.update({ zoom, pan: this.pan });
    } else if (zoom < this.zoom) {
      this.update({ zoom, pan: { x: 0, y: 0 } });
    }
  }

  clickTwice({ clientX, clientY }: MouseEvent, host: HTMLElement) {
    if (this.zoom === 1) {
      const { left, top } = host.getBoundingClientRect();
      this.zoomAbout({ x: clientX - left, y: clientY - top });
      this.update({ zoom: DOUBLE_CLICK_ZOOM });
    } else {
      this.reset();
    }
  }

  beginPinch({ touches }: TouchEvent) {
    this.pinch = distanceOf(touches);
  }

  movePinch({ touches }: TouchEvent) {
    const distance = distanceOf(touches);
    if (this.pinch !== undefined && distance !== undefined) {
      const zoom = this.limit(this.zoom + (distance - this.pinch) / PINCH_PER_ZOOM);
      if (zoom !== this.zoom) {
        this.pinch = distance;
        this.update({ zoom });
      }
    }
  }

  endPinch() {
    if (this.pinch !== undefined) {
      this.pinch = undefined;
      if (this.zoom < 1 + SNAP) {
        this.reset();
      }
    }
  }

  beginDrag({ screenX: x, screenY: y }: PointerEvent) {
    this.dragged = { x, y };
  }

  drag(event: PointerEvent) {
    const { screenX: x, screenY: y } = event;
    if (this.dragged && this.pinch === undefined) {
      event.preventDefault();
      this.update({ pan: { x: this.pan.x + x - this.dragged.x, y: this.pan.y + y - this.dragged.y } });
    }
    this.dragged &&= { x, y };
  }

  endDrag() {
    this.dragged = undefined;
  }

  private limit(zoom: number) {
    return between(1, zoom, this.maxZoom());
  }

  private zoomAbout({ x, y }: Point) {
    this.image.style.transformOrigin = `${x}px ${y}px`;
  }

  /** Without a way to go, the image grows and shrinks where it is. */
  private update({ zoom = this.zoom, pan }: { zoom?: number; pan?: Point }) {
    const growth = 1 + zoom - this.zoom;
    const wanted = pan ?? { x: this.pan.x * growth, y: this.pan.y * growth };
    const inner = this.image.getBoundingClientRect();
    const outer = this.container.getBoundingClientRect();
    this.pan =
      zoom === 1
        ? { x: 0, y: 0 }
        : {
            x: along(this.pan.x, wanted.x, inner.left > outer.left, inner.right < outer.right),
            y: along(this.pan.y, wanted.y, inner.top > outer.top, inner.bottom < outer.bottom),
          };
    this.zoom = zoom;
    this.image.style.transform = `matrix(${zoom}, 0, 0, ${zoom}, ${this.pan.x}, ${this.pan.y})`;
  }
}

const between = (least: number, value: number, most: number) => Math.min(Math.max(value, least), most);

/** An edge that has come inside goes no further. */
function along(now: number, wanted: number, startIsInside: boolean, endIsInside: boolean): number {
  const widensGap = (endIsInside && wanted < now) || (startIsInside && wanted > now);
  return widensGap ? now : wanted;
}

function distanceOf([one, other, third]: Iterable<Touch> & ArrayLike<Touch>): number | undefined {
  return one && other && !third ? Math.hypot(one.pageX - other.pageX, one.pageY - other.pageY) : undefined;
}
