import { filterMedia } from '@kavo/model/attachments/attachment';
import { type Post } from '@kavo/model/posts/post';

const FRAME = 170;
const LINE = 24;
const TITLE_LINE = 28;
const CHOICE = 56;
const FILES = 52;
const MOST_LINES = 4;
const CHARACTER_WIDTH = 8;

/** How high the card of a post will be, near enough that a list does not jump once it is drawn. */
export function estimatePostHeight(post: Post | undefined, width: number): number {
  if (!post) {
    return 600;
  }
  const perLine = Math.max(1, (width - 32) / CHARACTER_WIDTH);
  const lines = post.body
    .split('\n')
    .reduce((sum, line) => sum + Math.max(1, Math.ceil(line.length / perLine)), 0);
  const media = filterMedia(post.attachments).length;
  const choices = post.surveyChoices?.length ?? 0;
  return (
    FRAME +
    Math.ceil((post.title.length * 1.3) / perLine) * TITLE_LINE +
    (post.body ? Math.min(lines, MOST_LINES) * LINE : 0) +
    [0, width * 0.65, width / 2, width / 1.5][Math.min(media, 3)]! +
    (choices > 0 ? 28 + choices * CHOICE : post.attachments.length > media ? FILES : 0)
  );
}
