const YOUTUBE =
  /^(?:(?:https?:)?\/\/)?(?:www\.|m\.)?(?:youtube\.com|youtu\.be|youtube-nocookie\.com)\/(?:\w+\?v=|embed\/|v\/)?([\w-]{11})(?![\w-])\S*$/;
const VIMEO = /vimeo\.com\/(?:channels\/(?:[^/]+\/)?|groups\/[^/]*\/videos\/|video\/)?(\d+)/;

/**
 * The address of the player for a video that somebody linked, or nothing for any other address. The address
 * of a player gives that player again, with or without its query.
 */
export function videoPlayerUrl(address: unknown): string | undefined {
  if (typeof address !== 'string') {
    return undefined;
  }
  const youtubeId = YOUTUBE.exec(address)?.[1];
  if (youtubeId) {
    const language = navigator.language.split('-')[0]?.toLowerCase();
    const query = `origin=${location.origin}&hl=${language}&disablekb=1&modestbranding=1&rel=0`;
    return `https://www.youtube-nocookie.com/embed/${youtubeId}?${query}`;
  }
  const vimeoId = VIMEO.exec(address)?.[1];
  return vimeoId && `https://player.vimeo.com/video/${vimeoId}?dnt=true&keyboard=false&byline=false`;
}
