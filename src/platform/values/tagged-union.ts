/** A record of one of several forms, told apart by `tag`. */
export interface Tagged {
  readonly tag: string;
}

type Case<Union extends Tagged, Tag extends Union['tag']> = Extract<Union, { readonly tag: Tag }>;

/** `createTagConstructor<State>()('connected')` makes records of that one form. */
export function createTagConstructor<Union extends Tagged>() {
  return <Tag extends Union['tag']>(tag: Tag) =>
    (fields: Omit<Case<Union, Tag>, 'tag'>) =>
      ({ tag, ...fields }) as Case<Union, Tag>;
}

/**
 * `createTagMatcher<State>()('connected')` tests for that one form. A predicate may narrow the test further; one
 * that answers nothing lets the record pass.
 */
export function createTagMatcher<Union extends Tagged>() {
  return <Tag extends Union['tag']>(tag: Tag, predicate?: (record: Case<Union, Tag>) => boolean | void) =>
    (record: Union): record is Case<Union, Tag> =>
      record.tag === tag && predicate?.(record as Case<Union, Tag>) !== false;
}
