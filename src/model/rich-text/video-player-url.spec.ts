import { videoPlayerUrl } from './video-player-url';

const YOUTUBE = 'https://www.youtube-nocookie.com/embed/aB3_-567890?origin=';
const VIMEO = 'https://player.vimeo.com/video/4711?dnt=true&keyboard=false&byline=false';

describe('videoPlayerUrl', () => {
  it.each([
    'https://www.youtube.com/watch?v=aB3_-567890&t=3',
    '//m.youtube.com/v/aB3_-567890',
    'youtu.be/aB3_-567890',
    'https://www.youtube-nocookie.com/embed/aB3_-567890',
    videoPlayerUrl('youtu.be/aB3_-567890'),
  ])('plays %s', (address) => {
    expect(videoPlayerUrl(address)).toBe(
      `${YOUTUBE}${location.origin}&hl=en&disablekb=1&modestbranding=1&rel=0`,
    );
  });

  it.each([
    'https://vimeo.com/4711',
    'vimeo.com/channels/staff-picks/4711',
    'https://vimeo.com/groups/film/videos/4711',
    'https://player.vimeo.com/video/4711?autoplay=1',
  ])('plays %s', (address) => {
    expect(videoPlayerUrl(address)).toBe(VIMEO);
  });

  it.each([
    'https://youtu.be/aB3_-56789',
    'https://youtu.be/aB3_-5678901',
    'https://www.youtube.com/shorts/aB3_-567890',
    'see https://youtu.be/aB3_-567890',
    'https://example.com/watch?v=aB3_-567890',
    '',
    undefined,
    { url: 'https://vimeo.com/4711' },
  ])('knows no player for %s', (address) => {
    expect(videoPlayerUrl(address)).toBeUndefined();
  });
});
