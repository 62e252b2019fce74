const HIGH_DENSITY = '(min-resolution: 1.25dppx), (-webkit-min-device-pixel-ratio: 1.25)';

/** By what the width of a requested image is multiplied: 2 on a screen of high density, else 1. */
export const pixelRatio = 'matchMedia' in globalThis && matchMedia(HIGH_DENSITY).matches ? 2 : 1;
