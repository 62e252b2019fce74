import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { type TenantRequest } from '../http/request';

type Policy = Record<string, string[]>;

/** Teams shows the app in a frame. */
const TEAMS_HOSTS = [
  'https://teams.microsoft.com',
  'https://*.teams.microsoft.com',
  'https://*.cloud.microsoft',
];

/** What the start page may load, for the header of its name: what the build says and what this company adds. */
export async function securityPolicy({ tenant, origin }: TenantRequest): Promise<string | undefined> {
  const { clientFolder, cookies, runtimeConfig } = tenant.settings;
  const fixed = await readFile(join(clientFolder, 'security-policy.json'), 'utf8').catch(() => undefined);
  if (!fixed) {
    // A development build has none.
    return undefined;
  }
  const errorReports = cookies['kavo_sentry_dsn'];
  const ofCompany: Policy = {
    'connect-src': [
      origin.replace('http', 'ws'),
      ...(errorReports ? [new URL(errorReports).origin] : []),
      ...(runtimeConfig['firebase'] ? ['https://*.googleapis.com'] : []),
    ],
    'frame-ancestors': TEAMS_HOSTS,
  };
  return Object.entries(JSON.parse(fixed) as Policy)
    .map(([name, sources]) => [name, ...sources, ...(ofCompany[name] ?? [])].join(' '))
    .join('; ');
}
