import { type NotificationDeviceCreationDTO, type UserDTO } from '../../src/core-api/users/users.dto';
import { type NotificationContent, notificationContents } from './notification-contents';
import { ada, ben, carla, deniz, emil } from './people';

export type DemoCompany = {
  /** Who signs in under which name. */
  accounts: Record<string, UserDTO>;
  users: UserDTO[];
  notificationContents: Record<string, NotificationContent>;
  /** Where push messages would go, by push token. */
  devices: Record<string, NotificationDeviceCreationDTO>;
};

const acme: DemoCompany = {
  accounts: { ada, ben, carla, deniz, emil },
  users: [ada, ben, carla, deniz, emil],
  notificationContents,
  devices: {},
};

/** One company for each server and each reset. A record that several places hold stays one record in the copy. */
export const createDemoCompany = (): DemoCompany => structuredClone(acme);
