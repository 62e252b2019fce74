import { type TenantColors } from './tenant-colors';

export interface ThemeProviderConfig {
  /** Receives the tenant's colours; without it, the root of the document. */
  rootElement?: HTMLElement;
  /** Keeps the preferred theme; without it, the local storage of the page. */
  storage?: Pick<Storage, 'getItem' | 'setItem' | 'removeItem'>;
  tenantColors?: TenantColors;
}
