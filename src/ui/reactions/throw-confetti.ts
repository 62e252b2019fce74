/**
 * Throws small coloured pieces out from a point, lets them fall and fade, and then removes
 * everything it added to the page.
 */
const COLORS = ['#60b29c', '#eb84a1', '#ff8340', '#9632fa', '#f6c431', '#3387ff'];
/**
 * With six colours in turn, 8 pieces of each.
 */
const PIECES = 48;

/** A burst of paper around a point of the window. */
export function throwConfetti(x: number, y: number, radius = 150): void {
  // Nothing is added for people who want less motion.
  if (matchMedia('(prefers-reduced-motion: reduce)').matches) {
    return;
  }
  const sheet = document.createElement('div');
  sheet.ariaHidden = 'true';
  // Above dialogs and sheets.
  sheet.popover = 'manual';
  // An anchor without size at the point, which overrides the browser's own popover look. Clicks
  // pass through it.
  sheet.style.cssText = `
    position: fixed; inset: ${y}px auto auto ${x}px; margin: 0; padding: 0; border: 0;
    overflow: visible; background: none; pointer-events: none
  `;
  document.body.append(sheet);
  // Where popovers are unknown the sheet still shows, only not above dialogs.
  sheet.showPopover?.();

  const flights = Array.from({ length: PIECES }, (_, index) => {
    const piece = document.createElement('i');
    const color = COLORS[index % COLORS.length];
    piece.style.cssText = `position: absolute; width: 8px; height: 5px; border-radius: 1px; background: ${color}`;
    sheet.append(piece);
    const angle = Math.random() * 2 * Math.PI;
    // Between 0.4 and 1.4 times the radius, so 60 to 210px by default.
    const distance = radius * (0.4 + Math.random());
    const [dx, dy] = [Math.cos(angle) * distance, Math.sin(angle) * distance];
    const turn = Math.random() * 720;
    return piece.animate(
      [
        { transform: 'none', opacity: 1 },
        { transform: `translate(${dx}px, ${dy}px) rotate(${turn / 2}deg)`, opacity: 1, offset: 0.4 },
        { transform: `translate(${dx * 1.2}px, ${dy + 2 * radius}px) rotate(${turn}deg)`, opacity: 0 },
      ],
      { duration: 1200 + Math.random() * 600, easing: 'cubic-bezier(0.1, 0.6, 0.5, 1)', fill: 'forwards' },
    ).finished;
  });
  // A cancelled animation rejects, and `allSettled` still clears the sheet then.
  void Promise.allSettled(flights).then(() => sheet.remove());
}
