import { type IncomingMessage } from 'node:http';
import { buffer } from 'node:stream/consumers';
import { type UserDTO } from '../../src/core-api/users/users.dto';
import { type DemoCompany } from '../demo-company/demo-company';
import { type Tenant } from '../tenant';

/** Anything. The handler that reads it names the type: `const note: WriteAbsenceDTO = body`. */
type Body = ReturnType<typeof JSON.parse>;

export type TenantRequest<Params = unknown> = {
  method: string;
  path: string;
  /** The segments that the route names in braces. */
  params: Params;
  query: URLSearchParams;
  body: Body;
  /** The signed-in user. Reading it refuses a request that has no valid token. */
  readonly actor: UserDTO;
  company: DemoCompany;
  tenant: Tenant;
  /** Of this server, as the browser calls it. */
  origin: string;
  cookies: Record<string, string>;
};

export async function readRequest(incoming: IncomingMessage, tenant: Tenant): Promise<TenantRequest> {
  const { headers, method = 'GET' } = incoming;
  const origin = `http://${headers.host}`;
  const { pathname, searchParams } = new URL(incoming.url ?? '/', origin);
  return {
    method: method === 'HEAD' ? 'GET' : method,
    path: pathname,
    params: {},
    query: searchParams,
    body: parseBody(await buffer(incoming), headers['content-type']),
    get actor() {
      return tenant.identity.userOf(headers.authorization?.replace(/^Bearer /, '') ?? '');
    },
    company: tenant.company,
    tenant,
    origin,
    cookies: parseCookies(headers.cookie),
  };
}

/** The client sends the JSON type with empty bodies too. */
function parseBody(body: Buffer, type = ''): Body {
  if (body.length === 0) {
    return undefined;
  }
  if (type.startsWith('application/json')) {
    return JSON.parse(body.toString());
  }
  return type.startsWith('application/x-www-form-urlencoded')
    ? Object.fromEntries(new URLSearchParams(body.toString()))
    : body;
}

function parseCookies(header = ''): Record<string, string> {
  return Object.fromEntries(
    header.split(/; */).map((cookie) => {
      const [name = '', ...value] = cookie.split('=');
      return [name, value.join('=')];
    }),
  );
}
