import { environmentCookies } from '@kavo/platform/environment/cookies';
import { endpoints } from '@kavo/platform/environment/endpoints';

export interface KeycloakConfig {
  /** The identity server's base address, without a slash at its end. */
  url: string;
  clientId: string;
  /** Where the identity server sends its answer; empty for the page's own address. */
  redirectUri: string;
}

export function signInConfig(): KeycloakConfig {
  return {
    url: endpoints.auth,
    clientId: 'frontend',
    redirectUri: location.origin + location.pathname + location.search,
  };
}

export interface KeycloakEndpoints {
  realmUrl: string;
  authorizeUrl: string;
  tokenUrl: string;
  logoutUrl: string;
}

export interface AccountManagementEndpoints {
  accountManagementBase: string;
}

export function endpointsOf({ url }: KeycloakConfig): KeycloakEndpoints & AccountManagementEndpoints {
  if (!url) {
    throw new Error('No URL for auth provided');
  }
  if (url.endsWith('/')) {
    throw new Error('URL ends with trailing slash, when none is expected');
  }
  const realmUrl = `${url}/realms/${encodeURIComponent(environmentCookies.cookieTenant || 'tenant-placeholder')}`;
  return {
    realmUrl,
    authorizeUrl: `${realmUrl}/protocol/openid-connect/auth`,
    tokenUrl: `${realmUrl}/protocol/openid-connect/token`,
    logoutUrl: `${realmUrl}/protocol/openid-connect/logout`,
    accountManagementBase: `${realmUrl}/account`,
  };
}
