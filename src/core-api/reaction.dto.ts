export type ReactionTypeCoreApiModel = 'THUMBS_UP' | 'CLAPPING' | 'HEART' | 'INSPIRING' | 'HAPPY' | 'SAD';

export interface ReactionCountDTO {
  count: number;
  reaction_type: ReactionTypeCoreApiModel;
  /** Whether the signed-in user is one of those who reacted. */
  by_viewer: boolean;
}
