/** The files that somebody chose in a file input, dropped or pasted. */
export function getFilesFromEvent(event: Event): File[] {
  const { target, dataTransfer, clipboardData } = event as Partial<DragEvent & ClipboardEvent>;
  if (clipboardData) {
    return Array.from(clipboardData.items)
      .map((item) => (item.kind === 'file' ? item.getAsFile() : null))
      .filter((file) => file !== null);
  }
  return Array.from(dataTransfer?.files ?? (target as HTMLInputElement | null)?.files ?? []);
}
