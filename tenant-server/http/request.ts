import { type IncomingMessage } from 'node:http';
import { buffer } from 'node:stream/consumers';
import { type UserDTO } from '../../src/core-api/users/users.dto';
import { type Company } from '../company/company';
import { type Tenant } from '../tenant';
import { Refusal } from './answer';

export type TenantRequest<Params = unknown> = {
  method: string;
  path: string;
  /** The segments that the route names in braces. */
  params: Params;
  query: URLSearchParams;
  /**
   * What was sent, with the type of the place where it goes: `company.users.addDevice(body())`. Refuses a request
   * that sent nothing, or nothing readable.
   */
  body: <Body>() => Body;
  /** The same as it came, and the type that the sender gave it. */
  content: Buffer;
  type: string;
  /** The signed-in user. Reading it refuses a request that has no valid token. */
  readonly actor: UserDTO;
  company: Company;
  tenant: Tenant;
  /** Of this server, as the browser calls it. */
  origin: string;
  cookies: Record<string, string>;
};

export async function readRequest(incoming: IncomingMessage, tenant: Tenant): Promise<TenantRequest> {
  const { headers, method = 'GET' } = incoming;
  // Behind a proxy it may be HTTPS that the browser speaks.
  const origin = `${headers['x-forwarded-proto'] ?? 'http'}://${headers.host}`;
  const { pathname, searchParams } = new URL(incoming.url ?? '/', origin);
  const content = await buffer(incoming);
  return {
    method: method === 'HEAD' ? 'GET' : method,
    path: pathname,
    params: {},
    query: searchParams,
    body: <Body>() => parseBody(content, headers['content-type']) as Body,
    content,
    type: headers['content-type']?.split(';')[0] ?? 'application/octet-stream',
    get actor() {
      return tenant.identity.userOf(headers.authorization?.replace(/^Bearer /, '') ?? '');
    },
    company: tenant.company,
    tenant,
    origin,
    cookies: parseCookies(headers.cookie),
  };
}

function parseBody(content: Buffer, type = ''): unknown {
  if (type.startsWith('application/x-www-form-urlencoded')) {
    return Object.fromEntries(new URLSearchParams(content.toString()));
  }
  if (!type.startsWith('application/json')) {
    return content;
  }
  try {
    return JSON.parse(content.toString());
  } catch {
    throw new Refusal(400, { error: 'The body is not readable' });
  }
}

function parseCookies(header = ''): Record<string, string> {
  return Object.fromEntries(
    header.split(/; */).map((cookie) => {
      const [name = '', ...value] = cookie.split('=');
      return [name, value.join('=')];
    }),
  );
}
