import { isNativeApp } from '@kavo/platform/device/platform-flags';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import { environmentCookies, readEnvironmentCookies } from '@kavo/platform/environment/cookies';
import { endpoints } from '@kavo/platform/environment/endpoints';
import { keyValueStore } from '../databases/key-value-store';
import { reportMessage } from '../error-reporting/error-reporting';
import {
  installRuntimeConfig,
  RUNTIME_CONFIG_KEY,
  type RuntimeConfig,
} from '../runtime-config/runtime-config';
import { TokenStorage } from '../sign-in/token-storage';
import { reloadOnce } from './reload-once';

const CONFIG_ADDRESS = `${endpoints.tenantAssets}/runtime-config.json`;

/** Completes when the app may boot: the tenant's configuration is in place. */
export async function initEnvironment(): Promise<void> {
  if (isNativeApp) {
    await (await import('./start-in-shell')).startInShell();
  }
  await loadRuntimeConfig();
}

/** With a configuration from an earlier visit the app boots at once, and the file is looked at meanwhile. */
async function loadRuntimeConfig(): Promise<void> {
  const fetching = fetchRuntimeConfig();
  const cached = await keyValueStore.get<RuntimeConfig>(RUNTIME_CONFIG_KEY);
  if (!environmentCookies.cookieTenant) {
    // The page may come from the background worker's store: only the server's next answer brings the cookies.
    const config = (await fetching) ?? cached;
    readEnvironmentCookies();
    if (config && !environmentCookies.cookieTenant) {
      console.warn(
        `The cookie "kavo_tenant" is missing or there twice: ${CONFIG_ADDRESS} has to name the tenant`,
      );
      if (!config.tenant) {
        throw new Error(`${CONFIG_ADDRESS} names no tenant`);
      }
      readEnvironmentCookies(config.tenant);
    }
  }
  if (cached) {
    installRuntimeConfig(cached);
    void fetching.then((fetched) => fetched && takeOver(fetched, cached));
    return;
  }
  const fetched = await fetching;
  if (!fetched) {
    throw new Error(
      `[Runtime Config Service] There is no usable ${CONFIG_ADDRESS}, nor one of an earlier visit`,
    );
  }
  installRuntimeConfig(fetched);
  void keyValueStore.put(RUNTIME_CONFIG_KEY, fetched);
}

async function fetchRuntimeConfig(): Promise<RuntimeConfig | undefined> {
  try {
    const answer = await fetch(CONFIG_ADDRESS);
    if (answer.ok) {
      return (await answer.json()) as RuntimeConfig;
    }
    console.error(
      `[Runtime Config Service] fetch encountered HTTP Error with status=${answer.status} ${answer.statusText}`,
    );
    if (answer.status === 503) {
      location.replace(endpoints.pages.maintenance);
      await new Promise(() => undefined); // The page is leaving; nothing of it may go on.
    }
  } catch (error) {
    // Offline the cached configuration serves. It would also hide a slip in the file from whoever has just edited it.
    if (error instanceof SyntaxError) {
      console.error(`[Runtime Config Service] ${CONFIG_ADDRESS} is no valid JSON:`, error.message);
    }
  }
  return undefined;
}

async function takeOver(fetched: RuntimeConfig, cached: RuntimeConfig): Promise<void> {
  if (deepEqual(fetched, cached)) {
    return;
  }
  const changedKeys = changedConfigKeys(fetched, cached);
  if (changedKeys.includes('tenant')) {
    TokenStorage.clear();
  }
  await keyValueStore.put(RUNTIME_CONFIG_KEY, fetched);
  // A configuration that the database does not keep would meet the old one again after every reload.
  const isKept = deepEqual(await keyValueStore.get(RUNTIME_CONFIG_KEY), fetched);
  if (changedKeys.length > 0 && !(isKept && reloadOnce('configuration', JSON.stringify(fetched)))) {
    reportMessage(`[Runtime Config Service] goes on with a former configuration: ${changedKeys.join()}`);
  }
}

/** Keys that the fetched file no longer has do not count: they are gone at the next start. */
function changedConfigKeys(fetched: RuntimeConfig, cached: RuntimeConfig): (keyof RuntimeConfig)[] {
  const keys = Object.keys(fetched) as (keyof RuntimeConfig)[];
  return keys.filter((key) => !deepEqual(fetched[key], cached[key]));
}
