/** What floats above every layer, such as toasts, and has to rise again when one opens. */
export const aboveLayers = new Set<() => void>();
