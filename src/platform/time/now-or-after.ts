/** The present moment, but later than what is there already: the device's clock may be behind that of the server. */
export function nowOrAfter(latest?: Date, now = Date.now()): string {
  return new Date(Math.max(now, (latest?.getTime() ?? 0) + 1)).toISOString();
}
