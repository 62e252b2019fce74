import { signal } from '@angular/core';
import { reportError } from '@kavo/core/error-reporting/error-reporting';

/**
 * A library that no first screen should wait for. The function that comes back has it loaded and gives nothing until
 * it is there; computed values and templates that call it are then worked out again.
 */
export function lateLibrary<Library extends object>(load: () => Promise<Library>): () => Library | undefined {
  const library = signal<Library | undefined>(undefined);
  let isLoading = false;
  return () => {
    if (!isLoading) {
      isLoading = true;
      load().then(
        (loaded) => library.set(loaded),
        (error: unknown) => {
          isLoading = false;
          reportError(error);
        },
      );
    }
    return library();
  };
}
