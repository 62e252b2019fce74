/**
 * Of a click beside a panel: the second one of a double click still meant the button that has opened the panel, which
 * must not close again at once.
 */
export const isSingleClick = ({ detail }: MouseEvent) => detail < 2;
