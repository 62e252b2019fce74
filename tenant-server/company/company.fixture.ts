import { onTestFinished } from 'vitest';
import { type RealTimeUpdate } from '../../src/core-api/real-time-update.dto';
import { type UserDTO } from '../../src/core-api/users/users.dto';
import { Company } from './company';

type Entity<Type extends RealTimeUpdate['type']> = Extract<RealTimeUpdate, { type: Type }>['entity'];

/** A company for one test, which hears all that is told over the live channel. */
export function openCompany(): {
  company: Company;
  /** What was told to somebody since the last question, under this name and action. */
  told: <Type extends RealTimeUpdate['type']>(
    user: UserDTO,
    type: Type,
    action: RealTimeUpdate['action'],
  ) => Entity<Type>[];
} {
  let updates: { userId: string; update: RealTimeUpdate }[] = [];
  const company = new Company((userId, update) => updates.push({ userId, update: structuredClone(update) }));
  onTestFinished(() => company.close());
  return {
    company,
    told: <Type extends RealTimeUpdate['type']>(
      user: UserDTO,
      type: Type,
      action: RealTimeUpdate['action'],
    ) => {
      const isWanted = ({ userId, update }: (typeof updates)[number]) =>
        userId === user.user_id && update.type === type && update.action === action;
      const wanted = updates.filter(isWanted);
      updates = updates.filter((each) => !isWanted(each));
      return wanted.map(({ update }) => update.entity as Entity<Type>);
    },
  };
}
