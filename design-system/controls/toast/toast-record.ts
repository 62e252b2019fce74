/** What a toast shows, as it is handed to a toast provider. */
export interface ToastRecord {
  accessibleDismissLabel?: string;
  content?: string;
  dismissLabel?: string;
  /** In milliseconds. */
  duration?: number;
  icon?: string;
  intent?: 'default' | 'critical' | 'success';
  toastId?: string;
}

/** As a provider keeps it. */
export interface ShownToast extends ToastRecord {
  toastId: string;
  createdAt: Date;
}
