import { inject, Injectable, type OnDestroy } from '@angular/core';
import { type RealTimeUpdate } from '@kavo/core-api/real-time-update.dto';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { AccessToken } from '@kavo/core/sign-in/access-token';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { endpoints } from '@kavo/platform/environment/endpoints';
import { randomDelay } from '@kavo/platform/requests/random-delay';
import { retryWithPolicy } from '@kavo/platform/requests/retry-with-policy';
import { Roomba } from '@kavo/platform/streams/roomba';
import { tapError } from '@kavo/platform/streams/stream-operators';
import { type Msg, type NatsConnection } from '@nats-io/nats-core';
import {
  defer,
  EMPTY,
  exhaustMap,
  filter,
  firstValueFrom,
  fromEvent,
  map,
  merge,
  Subject,
  switchMap,
  tap,
  timer,
  type Observable,
} from 'rxjs';
import { type SocketEvent } from './socket-event';

export type SocketStatus = { tag: 'uninitialized' } | { tag: 'disconnected' } | { tag: 'connected' };

const STATUS_PERIOD = 1500;
/** In milliseconds: so long the server may take to answer when somebody comes back to the page, also while a photo goes out. */
const LONGEST_SILENCE = 10_000;
/** In milliseconds: a server that drops a connection earlier is in trouble, and gets more time. */
const SHORTEST_CONNECTION = 10_000;
/** In milliseconds, before the first try after a loss. */
const USUAL_WAIT = 2000;
const LONGEST_WAIT = 32_000;

const pageReturns$ = merge(
  fromEvent(document, 'visibilitychange').pipe(filter(() => document.visibilityState === 'visible')),
  fromEvent(window, 'online'),
);

/** Keeps one live connection to the tenant's message server, whatever happens to it. */
@Injectable({ providedIn: 'root' })
export class RealTimeSocketService implements OnDestroy {
  private readonly accessToken = inject(AccessToken);
  private readonly config = inject(RuntimeConfigService);
  private readonly actorId = currentActor.id ?? '';
  private readonly updates = new Subject<SocketEvent>();
  private readonly roomba = new Roomba();
  private natsConnectionHandle?: NatsConnection;
  private connectedAt = 0;
  private longestWait = USUAL_WAIT;

  /** No replay: what nobody listens to is gone. */
  readonly Updates$ = this.updates.asObservable();

  private readonly socketStatus: Observable<SocketStatus> = timer(0, STATUS_PERIOD).pipe(
    map(() => {
      if (!this.natsConnectionHandle) {
        return { tag: 'uninitialized' };
      }
      return { tag: this.natsConnectionHandle.isClosed() ? 'disconnected' : 'connected' };
    }),
  );

  /** Starts to connect, and to connect again after each loss. */
  init(): void {
    // One attempt at a time: while it runs, the status is not looked at.
    this.roomba.track(this.socketStatus.pipe(exhaustMap((status) => this.restore(status))).subscribe());
    this.roomba.track(pageReturns$.subscribe(() => this.closeIfSilent()));
  }

  subscribe(userId: string): void {
    this.natsConnectionHandle?.subscribe(this.readTopic(userId), {
      callback: (error, message) => {
        if (!error) {
          this.receive(message);
        }
      },
    });
  }

  /** Does nothing while there is no connection. */
  async write(payload: unknown): Promise<void> {
    if (this.natsConnectionHandle?.isClosed() === false) {
      this.natsConnectionHandle.publish(this.writeTopic(this.actorId), JSON.stringify(payload));
    }
  }

  ngOnDestroy(): void {
    this.roomba.vacuum();
  }

  private restore({ tag }: SocketStatus): Observable<unknown> {
    if (tag === 'connected') {
      return EMPTY;
    }
    let isLossTold = false;
    const tellLoss = () => {
      if (!isLossTold) {
        isLossTold = true;
        this.updates.next({ tag: 'SocketClosed' });
      }
    };
    if (tag === 'disconnected') {
      tellLoss();
    }
    const wait = tag === 'disconnected' ? this.pullWait() : 0;
    // A first connection that fails counts as a loss too: what was loaded at the start gets old meanwhile.
    return timer(wait).pipe(
      switchMap(() => this.connect(tellLoss)),
      tap((connection) => {
        this.natsConnectionHandle = connection;
        this.connectedAt = Date.now();
        this.subscribe(this.actorId);
        void this.announce(connection);
      }),
    );
  }

  /**
   * A server that has dropped everybody need not give all lists to all of them at the same moment, nor again and again while
   * it drops each new connection.
   */
  private pullWait(): number {
    const hasLasted = Date.now() - this.connectedAt >= SHORTEST_CONNECTION;
    this.longestWait = hasLasted ? USUAL_WAIT : Math.min(2 * this.longestWait, LONGEST_WAIT);
    return randomDelay({ from: 0, to: this.longestWait });
  }

  /** Once the server has the subscription: whoever then asks what was missed misses nothing in between. */
  private async announce(connection: NatsConnection): Promise<void> {
    try {
      await connection.flush();
      this.updates.next({ tag: 'SocketOpened' });
    } catch (error) {
      // The status tells of the loss.
      console.warn('[Real Time] lost before it was ready', error);
    }
  }

  /**
   * A computer wakes up, and its connection is dead without having closed. The pings notice that after a minute: for so long,
   * whoever has just come back would look at old lists.
   */
  private closeIfSilent(): void {
    const connection = this.natsConnectionHandle;
    if (connection?.isClosed() === false) {
      const silence = setTimeout(() => void connection.close(), LONGEST_SILENCE);
      void connection.flush().then(() => clearTimeout(silence));
    }
  }

  private connect(onFailure: () => void): Observable<NatsConnection> {
    return defer(() => this.openConnection()).pipe(
      tapError((error) => {
        console.warn('[Real Time] no connection', error);
        onFailure();
      }),
      retryWithPolicy({
        startDelay: 300,
        backOffFactor: 1.3,
        maxDelay: 5000,
        // When the message server is back, not everybody comes and loads all lists at the same moment.
        jitter: () => randomDelay({ from: 0, to: 3000 }),
      }),
    );
  }

  private async openConnection(): Promise<NatsConnection> {
    const token = await firstValueFrom(this.accessToken);
    // What reads the messages must be there before the first one comes.
    const [{ connect, jwtAuthenticator }] = await Promise.all([
      import('./nats-client'),
      import('./to-real-time-action'),
    ]);
    return connect({
      servers: endpoints.updateUri,
      ignoreClusterUpdates: true,
      name: connectionName(this.actorId),
      authenticator: jwtAuthenticator(token),
      pingInterval: 10_000,
      maxPingOut: 5,
      reconnect: false,
    });
  }

  private receive(message: Msg): void {
    try {
      this.updates.next({ tag: 'SocketContent', content: message.json<RealTimeUpdate>() });
    } catch (error) {
      // An unreadable message costs only itself.
      reportError(error);
    }
  }

  private readTopic(userId: string): string {
    return `${this.config.tenant}.user.${userId}.update`;
  }

  private writeTopic(userId: string): string {
    return this.readTopic(userId);
  }
}

function connectionName(userId: string): string {
  return `User[${userId}] update stream`;
}
