type Rgb = [red: number, green: number, blue: number];

/** What a shade adds to the saturation and the lightness of its colour, as parts of 1. */
export interface Shade {
  saturation?: number;
  lightness: number;
}

/** Reads a colour name or an RGB or HSL notation; its transparency is left out. */
export function readColor(text: string): Rgb | undefined {
  const context = document.createElement('canvas').getContext('2d')!;
  const [color = '', again] = ['#000', '#fff'].map((before) => {
    context.fillStyle = before;
    context.fillStyle = text;
    return context.fillStyle;
  });
  if (color !== again) {
    // Not a colour: the canvas has kept what it had before.
    return undefined;
  }
  const channels = color.startsWith('#')
    ? color.match(/\w\w/g)?.map((digits) => parseInt(digits, 16))
    : color
        .match(/^rgba\((\d+), (\d+), (\d+)/)
        ?.slice(1)
        .map(Number);
  return channels as Rgb | undefined;
}

/** The colour with another saturation and lightness, opaque. */
export function shade(color: Rgb, { saturation = 0, lightness }: Shade): string {
  const [hue, ownSaturation, ownLightness] = toHsl(color);
  const toPercent = (part: number) => Math.round(Math.min(Math.max(part, 0), 1) * 100) / 100;
  const rgb = toRgb(
    Math.round(hue),
    toPercent(ownSaturation + saturation),
    toPercent(ownLightness + lightness),
  );
  return `rgba(${rgb.join(', ')}, 1)`;
}

/** Between 1 and 21, as the guidelines for accessible pages count it. */
export function contrast(one: Rgb, other: Rgb): number {
  const [darker, lighter] = [luminance(one), luminance(other)].sort((a, b) => a - b) as [number, number];
  return (lighter + 0.05) / (darker + 0.05);
}

function luminance(color: Rgb): number {
  const [red, green, blue] = color.map((channel) => {
    const part = channel / 255;
    return part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4;
  }) as Rgb;
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

function toHsl(color: Rgb): [hue: number, saturation: number, lightness: number] {
  const [red, green, blue] = color.map((channel) => channel / 255) as Rgb;
  const max = Math.max(red, green, blue);
  const min = Math.min(red, green, blue);
  const span = max - min;
  const lightness = (max + min) / 2;
  if (span === 0) {
    return [0, 0, lightness];
  }
  const hue =
    max === red
      ? (green - blue) / span + 6
      : max === green
        ? (blue - red) / span + 2
        : (red - green) / span + 4;
  return [(hue * 60) % 360, span / (1 - Math.abs(2 * lightness - 1)), lightness];
}

function toRgb(hue: number, saturation: number, lightness: number): Rgb {
  const reach = saturation * Math.min(lightness, 1 - lightness);
  return [0, 8, 4].map((start) => {
    const sector = (start + hue / 30) % 12;
    return Math.round((lightness - reach * Math.max(-1, Math.min(sector - 3, 9 - sector, 1))) * 255);
  }) as Rgb;
}
