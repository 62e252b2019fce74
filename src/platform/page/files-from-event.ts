/** The files that somebody chose in a file input, dropped or pasted. Folders are none: nobody can read them at once. */
export function getFilesFromEvent(event: Event): File[] {
  const { target, dataTransfer, clipboardData } = event as Partial<DragEvent & ClipboardEvent>;
  const transfer = clipboardData ?? dataTransfer;
  if (transfer) {
    return Array.from(transfer.items)
      .map((item) =>
        item.kind === 'file' && !item.webkitGetAsEntry()?.isDirectory ? item.getAsFile() : null,
      )
      .filter((file) => file !== null);
  }
  return Array.from((target as HTMLInputElement | null)?.files ?? []);
}

/** Whether nothing but files is pasted. On a Mac their names come with them, as text. */
export function hasOnlyFiles(event: ClipboardEvent): boolean {
  const names = getFilesFromEvent(event).map(({ name }) => name);
  const lines = event.clipboardData?.getData('text/plain').split(/[\r\n]+/) ?? [];
  return names.length > 0 && lines.every((line) => !line.trim() || names.includes(line));
}
