/**
 * Device storage may be full, forbidden or gone (private windows, cleared site data). The client works without
 * it: a read that fails finds nothing, a write that fails is lost.
 */
export async function quietly<T, F = undefined>(
  operation: () => PromiseLike<T>,
  otherwise?: F,
): Promise<T | F> {
  try {
    return await operation();
  } catch {
    return otherwise as F;
  }
}
