/** From the lowest layer to the highest. */
export const VIEWS = ['navigation', 'body', 'sidebar'] as const;

export type AppLayoutView = (typeof VIEWS)[number];
