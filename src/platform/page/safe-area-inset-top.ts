/** How many pixels at the top of the screen are taken by a notch or a status bar over the page. */
export const safeAreaInsetTop =
  Number.parseFloat(getComputedStyle(document.documentElement).getPropertyValue('--safe-area-inset-top')) ||
  0;
