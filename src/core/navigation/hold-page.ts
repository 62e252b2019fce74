import { currentActor } from '../sign-in/current-actor';

const SHORT_WHILE = 50;

/** What is being saved. */
const saves = new Set<() => void>();

/**
 * Until the function that it gives back is called, the browser asks before a reload or a step out of the app, which would
 * cut off what is going on. Without a condition it is something that is being saved.
 */
export function holdPage(isNeeded?: () => boolean): () => void {
  const onUnload = (event: BeforeUnloadEvent) => {
    // Whoever has signed out, here or in another tab, must not stay on the screen.
    if (currentActor.id && (isNeeded?.() ?? true)) {
      event.preventDefault();
      // Chrome before 119 asks for this alone.
      event.returnValue = true;
    }
  };
  addEventListener('beforeunload', onUnload);
  const letGo = () => {
    removeEventListener('beforeunload', onUnload);
    saves.delete(letGo);
  };
  if (!isNeeded) {
    saves.add(letGo);
  }
  return letGo;
}

/** Waits for what is being saved, `patience` in milliseconds at most; false if that is not enough. */
export async function isAllSaved(patience: number): Promise<boolean> {
  const end = Date.now() + patience;
  while (saves.size > 0 && Date.now() < end) {
    await new Promise((resolve) => setTimeout(resolve, SHORT_WHILE));
  }
  return saves.size === 0;
}
