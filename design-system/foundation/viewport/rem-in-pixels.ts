/** For places that scripts measure out: whoever has set a larger type has more than 16. */
export const remInPixels = (): number => parseFloat(getComputedStyle(document.documentElement).fontSize);
