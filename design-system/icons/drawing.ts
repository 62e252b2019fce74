import paper from 'paper';

paper.setup(new paper.Size(24, 24));

/** A filled area with its holes, on a grid of 24 by 24 units. */
export type Drawing = paper.PathItem;

/**
 * A corner of a shape or a bend of a line, and the radius that rounds it. With a second length the corner of a shape is
 * rounded like an ellipse: from so far before it to so far after it.
 */
export type Corner = [x: number, y: number, radius?: number, after?: number];

export function shape(...corners: Corner[]): Drawing {
  const path = new paper.Path({ insert: false, closed: true });
  const points = corners.map(([x, y]) => new paper.Point(x, y));
  corners.forEach(([, , radius = 0, after], index) => {
    const corner = points[index]!;
    const [back, ahead] = [points.at(index - 1)!, points[(index + 1) % points.length]!].map((neighbour) =>
      neighbour.subtract(corner).normalize(),
    ) as [paper.Point, paper.Point];
    const half = (back.getAngle(ahead) * Math.PI) / 360;
    const round = radius / Math.tan(half);
    const start = back.multiply(after === undefined ? round : radius);
    const end = ahead.multiply(after ?? round);
    // How far the handles reach towards the corner, so that the curve is a part of a circle.
    const reach = (4 / 3) * Math.tan(Math.PI / 4 - half / 2) * Math.tan(half);
    path.add(new paper.Segment(corner.add(start), undefined, start.multiply(-reach)));
    if (radius) {
      path.add(new paper.Segment(corner.add(end), end.multiply(-reach)));
    }
  });
  return path;
}

export const box = (left: number, top: number, right: number, bottom: number, radius = 0): Drawing =>
  shape([left, top, radius], [right, top, radius], [right, bottom, radius], [left, bottom, radius]);

export const disc = (x: number, y: number, radius: number): Drawing =>
  new paper.Path.Circle({ center: [x, y], radius, insert: false });

export const ring = (x: number, y: number, radius: number, width: number): Drawing =>
  cut(disc(x, y, radius), disc(x, y, radius - width));

/** A line of even width with round ends. Its bends are round outside, and sharp inside unless they have a radius. */
export function line(width: number, ...bends: Corner[]): Drawing {
  const points = bends.map(([x, y]) => new paper.Point(x, y));
  const steps = points.slice(1).map((point, index) => point.subtract(points[index]!).normalize());
  const side = (left: 1 | -1) => {
    const outwards = [
      steps[0]!.multiply(-1),
      ...steps.map(({ x, y }) => new paper.Point(y * left, -x * left)),
      steps.at(-1)!,
    ];
    return points.map((point, index): Corner => {
      const [before, after] = [outwards[index]!, outwards[index + 1]!];
      const { x, y } = point.add(before.add(after).multiply(width / 2 / (1 + before.dot(after))));
      const isOutside = before.cross(after) * left > 0;
      return [x, y, Math.max(0, (bends[index]![2] ?? 0) + (isOutside ? width : -width) / 2)];
    });
  };
  return shape(...side(1), ...side(-1).reverse());
}

export const join = (...drawings: Drawing[]): Drawing =>
  drawings.reduce((joined, other) => joined.unite(other, { insert: false }));

export const cut = (from: Drawing, ...holes: Drawing[]): Drawing =>
  holes.reduce((left, hole) => left.subtract(hole, { insert: false }), from);

/** What lies in both. */
export const both = (first: Drawing, second: Drawing): Drawing => first.intersect(second, { insert: false });

const changed = (drawing: Drawing, change: (copy: Drawing) => void): Drawing => {
  const copy = drawing.clone({ insert: false });
  change(copy);
  return copy;
};

export const move = (drawing: Drawing, right: number, down: number): Drawing =>
  changed(drawing, (copy) => copy.translate([right, down]));

/** Turned clockwise about the centre of the grid. */
export const turn = (drawing: Drawing, degrees: number, x = 12, y = 12): Drawing =>
  changed(drawing, (copy) => copy.rotate(degrees, [x, y]));

/** Left and right exchanged about the centre of the grid. */
export const mirror = (drawing: Drawing, x = 12): Drawing =>
  changed(drawing, (copy) => copy.scale(-1, 1, [x, 0]));

/** Top and bottom exchanged about the centre of the grid. */
export const flip = (drawing: Drawing, y = 12): Drawing =>
  changed(drawing, (copy) => copy.scale(1, -1, [0, y]));

export const resize = (drawing: Drawing, factor: number, x = 12, y = 12): Drawing =>
  changed(drawing, (copy) => copy.scale(factor, [x, y]));

/** Holes are what an odd number of outlines surrounds, whatever their direction. */
export const evenOdd = (drawing: Drawing): Drawing =>
  changed(drawing, (copy) => {
    copy.fillRule = 'evenodd';
  });

/** The outlines in the absolute commands M, L, H, V, C and Z. A hole runs the other way round than what it is in. */
export function pathData(drawing: Drawing): string {
  const tidy = changed(drawing, (copy) => copy.reorient(false, true)).reduce({ simplify: true }) as Drawing;
  const paths = (tidy instanceof paper.CompoundPath ? tidy.children : [tidy]) as paper.Path[];
  return paths.map(outline).join('');
}

const number = (value: number) => `${+value.toFixed(3)}`;

const pair = ({ x, y }: paper.Point) => `${number(x)} ${number(y)}`;

function outline({ curves, firstSegment }: paper.Path): string {
  const commands = curves.map((curve, index) => {
    const { point1, point2, handle1, handle2 } = curve;
    if (pair(point1) === pair(point2)) {
      return '';
    }
    if (!curve.isStraight()) {
      return `C${pair(point1.add(handle1))} ${pair(point2.add(handle2))} ${pair(point2)}`;
    }
    if (index === curves.length - 1) {
      return '';
    }
    if (number(point1.y) === number(point2.y)) {
      return `H${number(point2.x)}`;
    }
    return number(point1.x) === number(point2.x) ? `V${number(point2.y)}` : `L${pair(point2)}`;
  });
  return `M${pair(firstSegment.point)}${commands.join('')}Z`;
}
