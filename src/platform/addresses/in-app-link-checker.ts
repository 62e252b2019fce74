/** What is read of the router's configuration; the router keeps lazily loaded children in `_loadedRoutes`. */
export interface AppRoute {
  path?: string;
  children?: readonly AppRoute[];
  _loadedRoutes?: readonly AppRoute[];
}

export interface LinkCheckResult {
  isInAppLink: boolean;
  /** The route of a link into the app; any other link as it was given. */
  inAppRoute: string;
}

/** Tells whether a link leads into the app, on the page's own origin or on another domain of the tenant. */
export class InAppLinkChecker {
  constructor(
    private readonly router: { readonly config: readonly AppRoute[] },
    private readonly clientDomains: readonly string[],
    private readonly link: string,
  ) {}

  check(): LinkCheckResult {
    const url = parse(this.link);
    return url && this.isInApp(url)
      ? { isInAppLink: true, inAppRoute: url.pathname + url.search + url.hash }
      : { isInAppLink: false, inAppRoute: this.link };
  }

  private isInApp({ origin, pathname, search, hash }: URL): boolean {
    const roots = rootPathsOf(this.router.config);
    if (pathname === '/') {
      // The other domains may have a start page that is not the app's.
      return origin === location.origin && !search && !hash && roots.length > 0;
    }
    return (
      [location.origin, ...this.clientDomains.map(originOf)].includes(origin) &&
      roots.some((root) => `${pathname}/`.startsWith(`/${root}/`))
    );
  }
}

function rootPathsOf(routes: readonly AppRoute[]): string[] {
  return routes.flatMap(({ path, children, _loadedRoutes }) =>
    path ? (path.includes('*') ? [] : [path]) : rootPathsOf(children ?? _loadedRoutes ?? []),
  );
}

/** Domains are configured as origins; a bare host stands for its secure origin. */
function originOf(domain: string): string | undefined {
  return parse(domain.includes('://') ? domain : `https://${domain}`)?.origin;
}

function parse(address: string): URL | undefined {
  try {
    return new URL(address);
  } catch {
    return undefined;
  }
}
