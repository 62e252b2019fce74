let count = 0;

/** An id for an element that another one names: nothing else on the page has it, the design system's elements included. */
export const uniqueId = (purpose: string): string => `kavo-${purpose}-${++count}`;
