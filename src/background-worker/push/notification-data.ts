/** Kept with every notification: later pushes count on from it, and a click finds its way by it. */
export type NotificationData = {
  contentType: string;
  contentId: string;
  channelId?: string | null;
  parentId?: string;
  /** What happened to the content: it may be edited and deleted too. */
  verbs?: string;
  /** How many pushes the notification stands for. */
  count?: number;
};
