/** What of a slice is kept for the next visit. */
export interface StoredState {
  /** Of the form of its records. A record of another version is not read. */
  version: string;
  /** So many records, by their date, are kept at most: all are read and written at once. */
  newest?: number;
}

/** Every slice that starts from the last visit's state. */
export const storedStates = {
  app: { version: '5545' },
  users: { version: '8725' },
  groups: { version: '7676' },
  posts: { version: '10107', newest: 200 },
  postSeen: { version: '11861' },
  chats: { version: '10106' },
  calendar: { version: '5593' },
  tasks: { version: '7776' },
  activities: { version: '6368', newest: 200 },
  menuItems: { version: '5961' },
  searchMessages: { version: '5799' },
  searchPosts: { version: '5358' },
  adminDashboardUsers: { version: '7676' },
} satisfies Record<string, StoredState>;
