export const isPageZoomed = () => (window.visualViewport?.scale ?? 1) > 1.01;

/** Two fingers zoom the page, and on a zoomed one a single finger moves it. */
export const canSwipe = ({ touches }: TouchEvent) => touches.length === 1 && !isPageZoomed();
