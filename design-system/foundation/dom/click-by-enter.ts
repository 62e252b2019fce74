/** For elements that are links by their role only: the browser clicks real ones itself. */
export function clickByEnter(event: KeyboardEvent): void {
  if (event.code === 'Enter') {
    event.preventDefault();
    (event.currentTarget as HTMLElement).click();
  }
}
