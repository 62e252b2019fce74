/*
 * Plays the server's side of the NATS text protocol for one socket. Incoming bytes gather in a
 * buffer, are cut into commands there and obeyed one by one. CONNECT has to come first, because it
 * sets the one subject that SUB and PUB are checked against. Messages from outside enter through
 * deliver and go out once for each subscription.
 */
import { type WebSocket } from 'ws';

export type LiveChannelRules = {
  /** The one subject that the bearer of the token may use; throws for a bad token. */
  subjectOf: (token: string) => string;
  publish: (subject: string, payload: Buffer) => void;
};

const info = {
  server_id: 'tenant-server',
  version: '2.10.0',
  proto: 1,
  headers: false,
  max_payload: 1_048_576,
  auth_required: true,
};

/** One client that speaks the text protocol of NATS over a WebSocket. */
export class NatsConnection {
  private received = Buffer.alloc(0);
  ownSubject?: string;
  private readonly subscriptions = new Set<string>();

  constructor(
    private readonly socket: WebSocket,
    private readonly rules: LiveChannelRules,
  ) {
    socket.on('message', (data: Buffer) => {
      this.received = Buffer.concat([this.received, data]);
      this.readCommands();
    });
    // A NATS client waits for this greeting before it sends CONNECT.
    this.send(`INFO ${JSON.stringify(info)}`);
  }

  deliver(subject: string, payload: Buffer): void {
    if (subject === this.ownSubject) {
      // The protocol wants the length in bytes, which a Buffer's length is: "Zoë" counts as 4.
      this.subscriptions.forEach((id) => this.send(`MSG ${subject} ${id} ${payload.length}`, payload));
    }
  }

  /** A frame may hold several commands and end in the middle of one. */
  private readCommands(): void {
    for (let end = this.received.indexOf('\r\n'); end >= 0; end = this.received.indexOf('\r\n')) {
      const line = this.received.toString('utf8', 0, end);
      const [command = '', ...words] = line.split(/\s+/);
      // Only PUB has a payload, and its last word is the size. For "PUB a 5", "hello" and their
      // line ends, end is 7, payloadEnd is 7 + 2 + 5 + 2 = 16, and the payload is bytes 9 to 13.
      const payloadEnd = end + 2 + (command === 'PUB' ? Number(words.at(-1)) + 2 : 0);
      if (this.received.length < payloadEnd) {
        // The buffer stays untouched, so the same command is read again from its start when the
        // next frame arrives.
        return;
      }
      const payload = this.received.subarray(end + 2, payloadEnd - 2);
      this.received = this.received.subarray(payloadEnd);
      this.obey(command, words, line, payload);
    }
  }

  private obey(command: string, words: string[], line: string, payload: Buffer): void {
    const [first = ''] = words;
    switch (command) {
      case 'CONNECT':
        // The options are JSON that may contain spaces, so they are cut from the whole line and
        // not taken from the split words.
        return this.connect(line.slice(command.length));
      case 'PING':
        return this.send('PONG');
      case 'PONG':
        return;
      case 'SUB':
        // Before a successful CONNECT ownSubject is undefined, so no subject matches. This refusal
        // leaves the connection open, unlike refuse.
        if (first === this.ownSubject) {
          this.subscriptions.add(words.at(-1) ?? '');
          return;
        }
        return this.send(`-ERR 'Permissions Violation for Subscription to "${first}"'`);
      case 'UNSUB':
        // With a number behind the id, the client says so again once it has had that many.
        if (words.length === 1) {
          this.subscriptions.delete(first);
        }
        return;
      case 'PUB':
        return first === this.ownSubject
          ? this.rules.publish(first, payload)
          : this.send(`-ERR 'Permissions Violation for Publish to "${first}"'`);
      default:
        return this.refuse('Unknown Protocol Operation');
    }
  }

  private connect(options: string): void {
    try {
      this.ownSubject = this.rules.subjectOf(JSON.parse(options).jwt);
    } catch {
      this.refuse('Authorization Violation');
    }
  }

  private refuse(reason: string): void {
    this.send(`-ERR '${reason}'`);
    this.socket.close();
  }

  private send(line: string, payload?: Buffer): void {
    // An empty payload still counts as one and gets its own line end, as MSG requires; only an
    // absent one leaves a single line.
    const parts = payload ? [Buffer.from(`${line}\r\n`), payload] : [Buffer.from(line)];
    this.socket.send(Buffer.concat([...parts, Buffer.from('\r\n')]));
  }
}
