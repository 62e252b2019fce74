import { type ConnectionOptions, jwtAuthenticator, type NatsConnection, wsconnect } from '@nats-io/nats-core';

// Exported from here, since a lazy import of the package itself, which is no module, would have no names.
export { jwtAuthenticator };

/** Fails when the server hangs up before its greeting, for which `wsconnect` alone would wait for ever. */
export function connect(options: ConnectionOptions): Promise<NatsConnection> {
  return new Promise((resolve, reject) => {
    const wsFactory = async (address: string) => {
      const socket = new PromptWebSocket(address);
      socket.addEventListener('close', () => reject(new Error('The message server hung up')));
      return { socket, encrypted: address.startsWith('wss:') };
    };
    wsconnect({ ...options, wsFactory }).then(resolve, reject);
  });
}

/** Is closed as soon as it is told to. Browsers would give a server that fell silent another minute to agree. */
class PromptWebSocket extends WebSocket {
  override close(): void {
    if (this.readyState < WebSocket.CLOSING) {
      super.close();
      this.dispatchEvent(new CloseEvent('close'));
    }
  }
}
