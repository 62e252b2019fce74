import { captureConsoleIntegration, extraErrorDataIntegration, init, type ErrorEvent } from '@sentry/browser';
import { findUser } from './session/access-token';

let client: ReturnType<typeof init>;

/** Reports errors and warnings from now on, or no longer. A build without an address does not even hold the client. */
export function setErrorReporting(isEnabled: boolean, release: string): void {
  // Every page says at its start what holds. What the former client still sends must not keep the next one waiting.
  void client?.close();
  client = ERROR_REPORTS_ADDRESS && isEnabled ? startReporting(ERROR_REPORTS_ADDRESS, release) : undefined;
}

function startReporting(address: string, release: string): ReturnType<typeof init> {
  return init({
    dsn: address,
    release,
    integrations: [
      captureConsoleIntegration({ levels: ['error', 'warn'] }),
      extraErrorDataIntegration({ depth: 3 }),
    ],
    // A report about an unreadable token must not fail by that token.
    beforeSend: async (event) => ({ ...event, user: await describeUser().catch(() => undefined) }),
  });
}

async function describeUser(): Promise<ErrorEvent['user']> {
  const user = await findUser();
  return user && { id: user.user_id, username: user.name };
}
