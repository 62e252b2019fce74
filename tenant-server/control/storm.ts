import { createHash } from 'node:crypto';
import { type TenantRequest } from '../http/request';
import { type Mishap } from './faults';

/** So many of a hundred requests meet this. */
type Weather = [share: number, name: string, mishap: Mishap];

const writing: Weather[] = [
  [12, '500', { status: 500 }],
  [8, '502', { status: 502 }],
  [6, 'lost', { status: 0 }],
  [6, 'done, answer lost', { status: 0, isDone: true }],
  [6, 'done, but 500', { status: 500, isDone: true }],
  [10, 'late', { delay: 2500 }],
  [12, 'done, answer late', { delay: 4000, isDone: true }],
];
const reading: Weather[] = [
  [5, '500', { status: 500 }],
  [5, '502', { status: 502 }],
  [5, 'lost', { status: 0 }],
  [25, 'answer late', { delay: 3000, isDone: true }],
];
/** So many of a hundred texts are refused, each once. */
const REFUSED = 5;
/** Then the next one gets through: a server that never answers is no matter of luck. */
const MOST_IN_A_ROW = 3;

/**
 * Faults at random, but the same ones for the same seed: they go by who says what, and for which time. The log names those
 * that writes have met.
 */
export class Storm {
  readonly log: string[] = [];
  isOver = false;
  private readonly asked = new Map<string, { tries: number; failures: number }>();

  constructor(private readonly seed: number) {}

  strike(request: TenantRequest): Mishap | undefined {
    const { method, path } = request;
    const actor = path.startsWith('/api/') && nameOf(request);
    if (!actor) {
      return undefined;
    }
    const text = method === 'POST' ? textOf(request) : '';
    // Ids are other ones each time.
    const key = `${actor} ${method} ${path.replace(/[\da-f-]{36}/g, '…')} ${text}`;
    const { tries, failures } = this.asked.get(key) ?? { tries: 0, failures: 0 };
    const draw = (what: string) => this.draw(`${key} ${tries} ${what}`);

    let place = draw('weather');
    const struck = (method === 'GET' ? reading : writing).find(([share]) => (place -= share) < 0);
    const isRefused = !!text && tries === 0 && draw('refusal') < REFUSED;
    const [, name, mishap]: Weather = isRefused
      ? [0, 'refused', { status: 403 }]
      : (struck ?? [0, 'fine', {}]);
    const hasFailed = mishap.status !== undefined;
    const isSpared = this.isOver || (hasFailed && failures >= MOST_IN_A_ROW);
    this.asked.set(key, { tries: tries + 1, failures: hasFailed && !isSpared ? failures + 1 : 0 });
    if (method !== 'GET') {
      const words = text && ` “${text}”`;
      this.log.push(
        `${new Date().toISOString()} ${actor}: ${method} ${path}${words}: ${isSpared ? 'fine' : name}`,
      );
    }
    return isSpared ? undefined : { ...mishap, delay: ((mishap.delay ?? 0) * draw('delay')) / 100 };
  }

  /** From 0 to 100. */
  private draw(what: string): number {
    return (100 * createHash('sha1').update(`${this.seed} ${what}`).digest().readUInt32BE()) / 2 ** 32;
  }
}

/** Without a valid token a request is refused anyway. */
function nameOf(request: TenantRequest): string | undefined {
  try {
    return request.actor.first_name ?? undefined;
  } catch {
    return undefined;
  }
}

/** What somebody has written, if it is that. */
function textOf({ content, body }: TenantRequest): string {
  const { title, body: text } = content.length > 0 ? body<{ title?: string; body?: string }>() : {};
  return title ?? text ?? '';
}
