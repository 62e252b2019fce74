import { type ReactionCountDTO, type ReactionTypeCoreApiModel } from '../../src/core-api/reaction.dto';
import { type UserReactionsPageDTO } from '../../src/core-api/users/users.dto';
import { type Company } from './company';
import { pageOfPeople } from './paging';

/** Who reacted how to posts, comments and messages. Everybody has one reaction to a thing. */
export class Reactions {
  /** By content, then by user. */
  private readonly given = new Map<string, Map<string, ReactionTypeCoreApiModel>>();

  constructor(private readonly company: Company) {}

  set(contentId: string, userId: string, type: ReactionTypeCoreApiModel): void {
    this.given.set(contentId, this.to(contentId).set(userId, type));
  }

  /** Returns what was taken back. */
  remove(contentId: string, userId: string): ReactionTypeCoreApiModel | undefined {
    const type = this.to(contentId).get(userId);
    this.to(contentId).delete(userId);
    return type;
  }

  /** As one person sees them. */
  counts(contentId: string, viewerId: string): ReactionCountDTO[] {
    const reactions = this.to(contentId);
    const types = [...reactions.values()];
    return [...new Set(types)].map((type) => ({
      reaction_type: type,
      count: types.filter((each) => each === type).length,
      by_viewer: reactions.get(viewerId) === type,
    }));
  }

  userIds(contentId: string): string[] {
    return [...this.to(contentId).keys()];
  }

  /** Of one type, where the query names it. */
  users(contentId: string, query: URLSearchParams): UserReactionsPageDTO {
    const wanted = query.get('reactionType');
    const people = [...this.to(contentId)]
      .filter(([, type]) => wanted === null || type === wanted)
      .map(([userId, type]) => ({ short_user: this.company.users.get(userId), reaction_type: type }));
    const { entries: users, cursor } = pageOfPeople(people, query);
    return { users, cursor };
  }

  private to(contentId: string): Map<string, ReactionTypeCoreApiModel> {
    return this.given.get(contentId) ?? new Map();
  }
}
