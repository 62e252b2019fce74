/** The widths at which elements change, by the names that style sheets use: `@media (--desktop) { … }`. */
export const mediaQueries = {
  desktop: '(min-width: 992px) and (max-width: 1439px) and (hover: hover), (min-width: 1440px)',
  tablet: '(min-width: 768px)',
  /** Of the frames of whole pages, with a finger as well. */
  laptop: '(min-width: 992px)',
  wide: '(min-width: 1440px)',
};
