import { refuseUnless } from './answer';
import { type TenantRequest } from './request';

type ParamsOf<Route extends string> = Route extends `${string}{${infer Name}}${infer Rest}`
  ? Record<Name, string> & ParamsOf<Rest>
  : unknown;

type Handler<Params> = (request: TenantRequest<Params>) => unknown;

export type Routes = Record<string, Handler<Record<string, string>>>;

/**
 * What one area answers: a table from method and path to a handler. The segments in braces are handed over in
 * `params`; a route with a fixed segment in such a place goes first. What the handler returns goes out as JSON.
 */
export function routes<Route extends string>(table: { [Key in Route]: Handler<ParamsOf<Key>> }): Routes {
  return table as unknown as Routes;
}

/** The same routes, but refused without a valid token. */
export function signedIn(table: Routes): Routes {
  return guarded(table, ({ actor }) => void actor);
}

/** The same routes, but only for those who look after the tenant. */
export function forAdministrators(table: Routes): Routes {
  return guarded(table, ({ actor }) =>
    refuseUnless(actor.system_role === 'ADMIN', 403, 'Only administrators may do this'),
  );
}

/** The same routes, each after a check that may refuse the request. */
export function guarded(table: Routes, check: (...request: Parameters<Routes[string]>) => void): Routes {
  return Object.fromEntries(
    Object.entries(table).map(([route, handler]) => [
      route,
      (request) => {
        check(request);
        return handler(request);
      },
    ]),
  );
}

export class Router {
  private readonly routes: { pattern: RegExp; handler: Routes[string] }[];

  constructor(table: Routes) {
    this.routes = Object.entries(table)
      // "{" sorts behind everything that a fixed segment is made of.
      .sort(([one], [other]) => (withoutNames(one) < withoutNames(other) ? -1 : 1))
      .map(([route, handler]) => ({
        pattern: new RegExp(`^${route.replaceAll('.', '\\.').replace(/{(\w+)}/g, '(?<$1>[^/]+)')}$`),
        handler,
      }));
  }

  find(
    method: string,
    path: string,
  ): { handler: Routes[string]; params: Record<string, string> } | undefined {
    for (const { pattern, handler } of this.routes) {
      const match = pattern.exec(`${method} ${path}`);
      if (match) {
        const params = Object.entries(match.groups ?? {});
        return {
          handler,
          params: Object.fromEntries(params.map(([name, value]) => [name, decodeURIComponent(value)])),
        };
      }
    }
    return undefined;
  }
}

const withoutNames = (route: string) => route.replace(/{\w+}/g, '{}');
