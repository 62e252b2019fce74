/** Keeps an event from everybody else; events of libraries may lack one method or both. */
export function stopEvent(event: Partial<Pick<Event, 'stopPropagation' | 'preventDefault'>>): void {
  event.stopPropagation?.();
  event.preventDefault?.();
}
