import { currentActor } from '../sign-in/current-actor';

/**
 * Until the function that it gives back is called, the browser asks before a reload or a step out of the app, which would
 * cut off what is going on.
 */
export function holdPage(isNeeded: () => boolean = () => true): () => void {
  const onUnload = (event: Event) => {
    // Whoever has signed out, here or in another tab, must not stay on the screen.
    if (currentActor.id && isNeeded()) {
      event.preventDefault();
    }
  };
  addEventListener('beforeunload', onUnload);
  return () => removeEventListener('beforeunload', onUnload);
}
