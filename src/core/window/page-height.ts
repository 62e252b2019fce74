let covered = 0;

/** Lets the page fill what can be seen of it: what `vh` would be if it knew of the browser's bars and of a keyboard. */
export function fitPage(coveredHeight = covered): void {
  covered = coveredHeight;
  document.documentElement.style.setProperty('--vh', `${(innerHeight - covered) * 0.01}px`);
}
