import { HttpErrorResponse } from '@angular/common/http';
import { environmentCookies } from '@kavo/platform/environment/cookies';
import type * as ErrorReportingClient from './error-reporting-client';

type Client = typeof ErrorReportingClient;
type Breadcrumb = Parameters<Client['addBreadcrumb']>[0];

let client: Client | undefined;

/** Loads and starts the error-reporting client, but only for tenants that ask for it by cookie. */
export async function initErrorReporting(): Promise<void> {
  if (!environmentCookies.sentryEnabled) {
    return;
  }
  try {
    const loaded = await import('./error-reporting-client');
    await loaded.startClient();
    client = loaded;
  } catch (error) {
    console.error('[Error Reporting] could not be started', error);
  }
}

/** Reports a caught error; without error reporting it is written to the console. */
export function reportError(error: unknown, extra?: Record<string, unknown>): void {
  const reason = reasonOf(error) || 'Handled unknown error';
  if (client) {
    client.captureException(reason, { extra });
  } else {
    console.error(reason);
  }
}

/** Tells the error-reporting service something that no reader of the console needs to know. */
export function reportMessage(message: string, tags?: Record<string, string>): void {
  client?.captureMessage(message, { tags });
}

export function addBreadcrumb(breadcrumb: Breadcrumb): void {
  client?.addBreadcrumb(breadcrumb);
}

export function messageOf(error: unknown): string {
  return error instanceof Error ? error.message : String(error);
}

function reasonOf(error: unknown): string | Error | undefined {
  const cause = (error as { ngOriginalError?: unknown } | null | undefined)?.ngOriginalError ?? error;
  if (typeof cause === 'string' || cause instanceof Error) {
    return cause;
  }
  return cause instanceof HttpErrorResponse ? reasonOfResponse(cause) : undefined;
}

function reasonOfResponse(response: HttpErrorResponse): string | Error {
  const inner: unknown = response.error;
  if (inner instanceof Error) {
    return inner;
  }
  if (inner instanceof ErrorEvent && inner.message) {
    return inner.message;
  }
  return typeof inner === 'string'
    ? `Server returned code ${response.status} with body "${inner}"`
    : response.message;
}
