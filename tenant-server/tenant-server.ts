/*
 * Starts an HTTP server around one Tenant and returns its address and a way to close it. Each
 * request is read, may meet a fault or a storm, and then goes to a route or, if there is none, to
 * the static files. Errors on that way become answers too, and the site's cookies are added to
 * whatever is sent. WebSocket upgrades bypass all this and go to the tenant's live channel.
 */
import { once } from 'node:events';
import { createServer } from 'node:http';
import { type AddressInfo } from 'node:net';
import { setTimeout as wait } from 'node:timers/promises';
import { companyRoutes } from './company/routes';
import { control } from './control/control';
import { takeFault } from './control/faults';
import { Answer, failure, jsonAnswer, Refusal } from './http/answer';
import { readRequest, type TenantRequest } from './http/request';
import { Router } from './http/routes';
import { send } from './http/send';
import { identityRoutes } from './identity/identity.routes';
import { siteCookies } from './site/cookies';
import { pages } from './site/pages';
import { staticFile } from './site/static-files';
import { tenantFiles } from './site/tenant-files';
import { Tenant } from './tenant';

export type TenantServerOptions = {
  /** 0 takes a free one. */
  port?: number;
  clientFolder?: string;
  /** Everybody's password. */
  demoPassword?: string;
  /** Answers POST /control, by which tests cause faults and live messages. */
  control?: boolean;
};

/** Stands in for a tenant's server: one demo company, in memory, reachable from this computer only. */
export async function startTenantServer({
  port = 0,
  clientFolder = 'dist/client/browser',
  demoPassword = 'demo',
  control: isControlled = false,
}: TenantServerOptions = {}): Promise<{ url: string; close: () => Promise<void> }> {
  const tenant = new Tenant({ clientFolder, password: demoPassword });
  // Later tables win over earlier ones with the same key. Spreading false adds nothing, so without
  // control its routes don't exist.
  const router = new Router({
    ...pages,
    ...tenantFiles,
    ...identityRoutes,
    ...companyRoutes,
    ...(isControlled && control),
  });

  const server = createServer(async (incoming, outgoing) => {
    const answer = await readRequest(incoming, tenant)
      .then((request) => answerTo(request, router))
      .catch(answerToError);
    // Status 0 stands for no answer at all: the connection is cut, as if the network had failed.
    if (answer.status === 0) {
      outgoing.destroy();
      return;
    }
    const cookies = siteCookies(tenant.settings, incoming.headers.cookie);
    outgoing.setHeader('set-cookie', [...cookies, ...answer.cookies]);
    await send(answer, outgoing);
  });
  // On a busy machine a client may ask again just when the usual five seconds are over, and its request would be cut off.
  server.keepAliveTimeout = 60_000;
  server.on('upgrade', (request, socket, head) => tenant.live.accept(request, socket, head));
  server.listen(port, '127.0.0.1');
  // Port 0 is replaced by a real one only once the server listens, so the address can't be read
  // earlier.
  await once(server, 'listening');

  return {
    url: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    // The close event comes only when no connection is left. closeAllConnections doesn't reach
    // upgraded sockets, so the live channel has to drop those itself, or the wait would not end.
    close: async () => {
      server.close();
      server.closeAllConnections();
      tenant.live.drop();
      tenant.close();
      await once(server, 'close');
    },
  };
}

async function answerTo(request: TenantRequest, router: Router): Promise<Answer> {
  const { method, path, tenant } = request;
  // The control route is spared, so that a test can still reach it while faults are set. The storm
  // is asked only when no fault applies.
  const mishap = path.startsWith('/control')
    ? undefined
    : (takeFault(tenant.faults, method, path) ?? tenant.storm?.strike(request));
  // With isDone the work happens before the delay and even if a failure is reported: the client
  // sees an error although its change was made. An error of the work itself is turned into an
  // answer here, so that delay and status still apply.
  const answer = mishap?.isDone ? await realAnswer(request, router).catch(answerToError) : undefined;
  if (mishap?.delay) {
    await wait(mishap.delay);
  }
  // Compared with undefined because 0 is a status as well.
  if (mishap?.status !== undefined) {
    return failure(mishap.status, mishap.body);
  }
  return answer ?? realAnswer(request, router);
}

async function realAnswer(request: TenantRequest, router: Router): Promise<Answer> {
  const { method, path } = request;
  const route = router.find(method, path);
  if (!route) {
    return (await staticFile(request)) ?? failure(404, { error: `There is no ${method} ${path}` });
  }
  const result = await route.handler(Object.assign(request, { params: route.params }));
  // A handler without a result gives 204. Null is a result and goes out as JSON with 200.
  return result instanceof Answer ? result : jsonAnswer(result === undefined ? 204 : 200, result);
}

function answerToError(error: unknown): Answer {
  if (error instanceof Refusal) {
    return failure(error.status, error.body);
  }
  // Refusals are expected and stay out of the log; anything else is logged and becomes a 500.
  console.error(error);
  return failure(500, { error: String(error) });
}
