/** Phones whose pages have no full screen have one for videos. */
interface PhoneVideo {
  webkitEnterFullscreen?(): void;
}

/** A refusal does no harm: the video plays where it is. */
export async function enterFullScreen(video: HTMLVideoElement & PhoneVideo): Promise<void> {
  try {
    await (video.requestFullscreen ? video.requestFullscreen() : video.webkitEnterFullscreen?.());
  } catch (error) {
    warn('enter', error);
  }
}

export async function exitFullScreen(): Promise<void> {
  try {
    if (document.fullscreenElement) {
      await document.exitFullscreen();
    }
  } catch (error) {
    warn('exit', error);
  }
}

function warn(way: 'enter' | 'exit', error: unknown): void {
  const { message, name } = error as Error;
  console.warn(`Error attempting to ${way} full-screen mode: ${message} (${name})`);
}
