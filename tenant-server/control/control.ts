import { type RealTimeUpdate } from '../../src/core-api/real-time-update.dto';
import { Refusal } from '../http/answer';
import { routes } from '../http/routes';
import { type Settings, type Tenant } from '../tenant';
import { type Fault } from './faults';
import { Storm } from './storm';

type Commands = {
  publish: { to: string; update: RealTimeUpdate } | { to: string; raw: string };
  live: 'drop' | 'refuse' | 'accept';
  fail: Fault;
  /** From now on whatever can happen to a request does, by this seed, or none of it any more. */
  storm: number | 'calm';
  set: Partial<Settings>;
  site: string;
  /** Moves the company's clock, in seconds; what comes due on the way happens. */
  forward: number;
  /** Takes the role of an administrator away from whoever signs in under this name. */
  dismiss: string;
  /** From now on new tasks, comments and events get ids of the company's own, as with DEMO_OWN_IDS=1. */
  ownIds: true;
  reset: true;
};

/** One entry of the list that is sent to the control address. */
export type Command = { [Name in keyof Commands]: Pick<Commands, Name> }[keyof Commands];

const actions: { [Name in keyof Commands]: (tenant: Tenant, value: Commands[Name]) => void } = {
  publish: ({ live }, message) =>
    'raw' in message ? live.publishText(message.to, message.raw) : live.publish(message.to, message.update),

  live: ({ live }, wish) => {
    if (wish === 'drop') {
      live.drop();
    } else {
      live.isRefusing = wish === 'refuse';
    }
  },

  fail: ({ faults }, fault) => {
    faults.push({ ...fault });
  },

  storm: (tenant, seed) => {
    if (seed !== 'calm') {
      tenant.storm = new Storm(seed);
    } else if (tenant.storm) {
      tenant.storm.isOver = true;
    }
  },

  set: ({ settings }, { cookies, runtimeConfig, ...others }) => {
    Object.assign(settings, others);
    Object.assign(settings.cookies, cookies);
    Object.assign(settings.runtimeConfig, runtimeConfig);
  },

  site: ({ settings }, folder) => {
    settings.clientFolder = folder;
  },

  forward: ({ company }, seconds) => company.clock.forward(seconds * 1000),

  dismiss: ({ company }, name) => {
    const user = company.users.ofAccount(name);
    if (!user) {
      throw new Refusal(400, `Nobody signs in as ${name}`);
    }
    company.users.dismiss(user);
  },

  ownIds: ({ company }) => {
    company.givesOwnIds = true;
  },

  reset: (tenant) => tenant.reset(),
};

/** For tests, and for anyone who wants to see how the client takes a fault. */
export const control = routes({
  /** What has become of each write. */
  'GET /control/storm': ({ tenant }): string[] => tenant.storm?.log ?? [],

  'POST /control': ({ body, tenant }) => {
    for (const command of body<Command[]>()) {
      for (const [name, value] of Object.entries(command)) {
        const action = actions[name as keyof Commands] as
          ((tenant: Tenant, value: unknown) => void) | undefined;
        if (!action) {
          throw new Refusal(400, `There is no command "${name}"`);
        }
        action(tenant, value);
      }
    }
    return {};
  },
});
