/** An answer with all that goes with it. A handler returns one only where plain data can't say it. */
export class Answer {
  constructor(
    readonly status: number,
    readonly type: string,
    readonly body: string | Buffer,
    readonly headers: Record<string, string> = {},
    readonly cookies: string[] = [],
  ) {}

  with(headers: Record<string, string>): Answer {
    return new Answer(this.status, this.type, this.body, { ...this.headers, ...headers }, this.cookies);
  }
}

/** Thrown by a handler that can't do what it is asked for. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly body?: unknown,
  ) {
    super(`Refused with status ${status}`);
  }
}

/** For what a request takes for granted: 404 for what isn't there, 403 for what the actor may not do. */
export function refuseUnless(condition: unknown, status: number, error: string): asserts condition {
  if (!condition) {
    throw new Refusal(status, { error });
  }
}

/** Nothing stays empty, anything else goes out as JSON. Browsers must not keep it: it would outlive a sign-out. */
export function jsonAnswer(status: number, body: unknown): Answer {
  const text = body === undefined ? '' : JSON.stringify(body);
  return new Answer(status, 'application/json', text, { 'cache-control': 'no-store' });
}

/** A text goes out as it is, anything else as JSON. */
export function failure(status: number, body: unknown): Answer {
  return typeof body === 'string' ? new Answer(status, 'text/plain', body) : jsonAnswer(status, body);
}

export function redirect(address: string, cookies: string[]): Answer {
  return new Answer(302, 'text/plain', '', { location: new URL(address).href }, cookies);
}
