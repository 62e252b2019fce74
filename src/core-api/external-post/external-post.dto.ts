export interface PostSeenCountDTO {
  count: number;
}
