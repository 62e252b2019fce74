const START_OF_IMAGE = 0xffd8;
const START_OF_SCAN = 0xffda;
/** The kind of segment that holds EXIF data. */
const APP1 = 0xffe1;
const EXIF = 0x45786966;
const LITTLE_ENDIAN = 0x4949;
const ORIENTATION_TAG = 0x0112;
const DIRECTORY_ENTRY_SIZE = 12;

const NO_ORIENTATION = -1;
const NO_JPEG = -2;

interface Segment {
  marker: number;
  start: number;
  end: number;
}

/** How the picture must be turned to stand upright, from 1 to 8; -1 when it does not say, -2 when it is no JPEG. */
export function getJpegOrientation(bytes: ArrayBuffer): number {
  const view = new DataView(bytes);
  if (!isJpeg(view)) {
    return NO_JPEG;
  }
  for (const { marker, start, end } of segmentsOf(view)) {
    if (end - start <= 10) {
      // Segments as short as this only come after those that describe the picture.
      return NO_ORIENTATION;
    }
    if (marker === APP1) {
      return view.getUint32(start + 4) === EXIF ? readOrientation(view, start + 10) : NO_ORIENTATION;
    }
  }
  return NO_ORIENTATION;
}

/** The same picture without EXIF and other added data, so that no browser turns it by itself. */
export function stripJpegExif(bytes: ArrayBuffer): Blob {
  const view = new DataView(bytes);
  const pieces: ArrayBuffer[] = [];
  let keptFrom = 0;
  for (const { marker, start, end } of isJpeg(view) ? segmentsOf(view) : []) {
    if (marker === APP1) {
      pieces.push(bytes.slice(keptFrom, start));
      keptFrom = end;
    }
  }
  return new Blob([...pieces, bytes.slice(keptFrom)], { type: 'image/jpeg' });
}

function isJpeg(view: DataView): boolean {
  return view.byteLength > 1 && view.getUint16(0) === START_OF_IMAGE;
}

/** The segments before the picture's own data. */
function* segmentsOf(view: DataView): Generator<Segment> {
  let start = 2;
  while (start < view.byteLength) {
    const marker = view.getUint16(start);
    if (marker === START_OF_SCAN || marker < 0xff00) {
      return;
    }
    const end = start + 2 + view.getUint16(start + 2);
    if (end > view.byteLength) {
      throw new RangeError('A segment of the JPEG reaches beyond its end');
    }
    yield { marker, start, end };
    start = end;
  }
}

/** Reads the first directory of the block that begins at `tiff`; its byte order is its own. */
function readOrientation(view: DataView, tiff: number): number {
  const littleEndian = view.getUint16(tiff) === LITTLE_ENDIAN;
  const directory = tiff + view.getUint32(tiff + 4, littleEndian);
  const count = view.getUint16(directory, littleEndian);
  for (let index = 0; index < count; index++) {
    const entry = directory + 2 + index * DIRECTORY_ENTRY_SIZE;
    if (view.getUint16(entry, littleEndian) === ORIENTATION_TAG) {
      return view.getUint16(entry + 8, littleEndian);
    }
  }
  return NO_ORIENTATION;
}
