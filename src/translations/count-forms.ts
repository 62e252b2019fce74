/** Texts that depend on a number are siblings; these name the right one: `COMMENT.comments.${oneOrMany(count)}`. */
export const oneOrMany = (count: number) => (count === 1 ? '1' : 'n');
export const noneOneOrMany = (count: number) => (count === 0 ? '0' : oneOrMany(count));
export const zeroOneOrOther = (count: number) => (count === 0 ? 'zero' : count === 1 ? 'one' : 'other');
