// The package is not written as a module: imported lazily as it is, it would have no names.
export { jwtAuthenticator, wsconnect } from '@nats-io/nats-core';
