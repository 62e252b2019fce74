/** Of the element that holds a mention inside an editor. */
export const MENTION_CLASS = 'kavo-mention';
