/*
 * Takes over HTTP upgrade requests and wraps each accepted WebSocket in a connection that speaks
 * NATS. A message for a person is turned into a subject made from the user id and offered to every
 * connection in the shared set, and each passes it on only if the subject is its own. What a
 * client publishes goes out the same way.
 */
import { type IncomingMessage } from 'node:http';
import { type Duplex } from 'node:stream';
import { WebSocketServer } from 'ws';
import { type RealTimeUpdate } from '../../src/core-api/real-time-update.dto';
import { type Identity } from '../identity/identity';
import { NatsConnection } from './nats-connection';

/** Tells signed-in people what changed. Who isn't connected misses it. */
export class LiveChannel {
  isRefusing = false;

  private readonly sockets = new WebSocketServer({ noServer: true });
  private readonly connections = new Set<NatsConnection>();

  constructor(private readonly identity: Identity) {}

  accept(request: IncomingMessage, socket: Duplex, head: Buffer): void {
    // The address has to match exactly: with a query string behind it the request gets the 503 as
    // well.
    if (this.isRefusing || request.url !== '/api/update') {
      // An error event without a listener would be thrown and could end the process.
      socket.on('error', () => socket.destroy());
      socket.end('HTTP/1.1 503 Service Unavailable\r\nConnection: close\r\n\r\n');
      return;
    }
    this.sockets.handleUpgrade(request, socket, head, (webSocket) => {
      const connection = new NatsConnection(webSocket, {
        subjectOf: (token) => subjectOf(this.identity.userOf(token).user_id),
        publish: (subject, payload) => this.deliver(subject, payload),
      });
      this.connections.add(connection);
      webSocket.on('close', () => this.connections.delete(connection));
      webSocket.on('error', console.error);
    });
  }

  publish(userId: string, update: RealTimeUpdate): void {
    // Of thousands of people few are connected.
    if (this.reaches(userId)) {
      this.publishText(userId, JSON.stringify(update));
    }
  }

  reaches(userId: string): boolean {
    // A connection has no subject until its CONNECT is accepted, so one that is merely open does
    // not count.
    return [...this.connections].some((connection) => connection.ownSubject === subjectOf(userId));
  }

  /**
   * The text goes out as it is, so it need not be valid JSON.
   */
  publishText(userId: string, text: string): void {
    this.deliver(subjectOf(userId), Buffer.from(text));
  }

  /** Cuts every connection, as a lost network does. */
  drop(): void {
    this.sockets.clients.forEach((socket) => socket.terminate());
  }

  private deliver(subject: string, payload: Buffer): void {
    this.connections.forEach((connection) => connection.deliver(subject, payload));
  }
}

const subjectOf = (userId: string) => `acme.user.${userId}.update`;
