import { getJpegOrientation, stripJpegExif } from './jpeg-exif';
import { readFileAsArrayBuffer } from './read-file';

const START = [0xff, 0xd8];
const SCAN = [0xff, 0xda, 0x00, 0x04, 0x01, 0x02, 0xff, 0x00, 0xff, 0xe1, 0x77, 0xff, 0xd9];

const ascii = (text: string) => Array.from(text, (character) => character.charCodeAt(0));
const segment = (marker: number, content: number[]) => [0xff, marker, 0, content.length + 2, ...content];
const bytes = (...parts: number[][]) => new Uint8Array(parts.flat()).buffer;

/** An EXIF segment whose directory names the width before the orientation. */
function exif(orientation: number, littleEndian: boolean): number[] {
  const number = (value: number, size: number) => {
    const digits = Array.from({ length: size }, (_, index) => (value >> (8 * index)) & 0xff);
    return littleEndian ? digits : digits.reverse();
  };
  const entry = (tag: number, value: number) => [
    ...number(tag, 2),
    ...number(3, 2),
    ...number(1, 4),
    ...number(value, 2),
    0,
    0,
  ];
  const header = [...ascii(littleEndian ? 'II' : 'MM'), ...number(42, 2), ...number(8, 4)];
  return segment(0xe1, [
    ...ascii('Exif\0\0'),
    ...header,
    ...number(2, 2),
    ...entry(0x0100, 640),
    ...entry(0x0112, orientation),
  ]);
}

const jfif = segment(0xe0, ascii('JFIF\0.........'));
const xmp = segment(0xe1, ascii('http://ns.adobe.com/xap/1.0/\0<x/>'));

describe('getJpegOrientation', () => {
  it.each([
    ['big-endian EXIF', bytes(START, exif(6, false), SCAN), 6],
    ['little-endian EXIF behind another segment', bytes(START, jfif, exif(8, true), SCAN), 8],
    ['XMP before EXIF', bytes(START, xmp, exif(6, true), SCAN), -1],
    ['no EXIF', bytes(START, jfif, SCAN), -1],
    ['a PNG', bytes([0x89, 0x50, 0x4e, 0x47]), -2],
    ['an empty file', bytes(), -2],
  ])('reads %s', (_, data, orientation) => {
    expect(getJpegOrientation(data)).toBe(orientation);
  });
});

describe('stripJpegExif', () => {
  it.each([
    ['two EXIF segments', bytes(START, exif(6, true), jfif, xmp, SCAN), bytes(START, jfif, SCAN)],
    ['no EXIF segment', bytes(START, jfif, SCAN), bytes(START, jfif, SCAN)],
    ['a PNG', bytes([0x89, 0x50, 0x4e, 0x47]), bytes([0x89, 0x50, 0x4e, 0x47])],
  ])('keeps everything else of a file with %s', async (_, data, expected) => {
    const stripped = stripJpegExif(data);

    expect(stripped.type).toBe('image/jpeg');
    expect(new Uint8Array(await readFileAsArrayBuffer(stripped))).toEqual(new Uint8Array(expected));
  });

  it('fails on a file that ends inside a segment', () => {
    const cut = bytes(START, exif(6, true)).slice(0, -4);

    expect(() => stripJpegExif(cut)).toThrow(RangeError);
    expect(() => getJpegOrientation(cut)).toThrow(RangeError);
  });
});
