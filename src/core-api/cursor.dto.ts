/** Where a page of a list stands. Both texts go back to the server as they came. */
export interface CursorDTO {
  before?: string;
  after?: string;
  /** Whether entries exist beyond this page. */
  has_more: boolean;
}
