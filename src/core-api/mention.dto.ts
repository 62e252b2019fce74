/** The text that holds the mention names the user by an at-sign and the id. */
export interface MentionDTO {
  mention_name: string;
  mentioned_user_id: string;
  user_is_deleted?: boolean;
}
