import { SharedKey } from '@kavo/platform/worker-contract';
import { captureConsoleIntegration, extraErrorDataIntegration, init, type ErrorEvent } from '@sentry/browser';
import { findSharedValue } from '../session/shared-records';
import { readTokenClaims } from '../session/token-claims';

/** Reports errors and warnings from now on; gives the way to stop it. */
export function startErrorReporting(address: string, release: string): () => Promise<void> {
  const client = init({
    dsn: address,
    release,
    integrations: [
      captureConsoleIntegration({ levels: ['error', 'warn'] }),
      extraErrorDataIntegration({ depth: 3 }),
    ],
    // A report about an unreadable token must not fail by that token.
    beforeSend: async (event) => ({ ...event, user: await findUser().catch(() => undefined) }),
  });
  return async () => {
    await client?.close();
  };
}

async function findUser(): Promise<ErrorEvent['user']> {
  const token = await findSharedValue<string>(SharedKey.accessToken);
  if (!token) {
    return undefined;
  }
  const { user_id: id, name: username } = readTokenClaims(token);
  return { id, username };
}
