/** The moment that an ISO 8601 text of the server names, where there is one. */
export function parseDate(text: string | null | undefined): Date | undefined {
  return text ? new Date(text) : undefined;
}
