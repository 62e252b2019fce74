import { type RealTimeUpdate } from '../../src/core-api/real-time-update.dto';
import { type UserDTO } from '../../src/core-api/users/users.dto';
import { type TenantRequest } from '../http/request';
import { Router } from '../http/routes';
import { Company } from './company';
import { companyRoutes } from './routes';

const router = new Router(companyRoutes);

/** A company without a network: requests go straight to their routes, and who was told what is noted. */
export class AskedCompany {
  readonly told: (RealTimeUpdate & { to: string })[] = [];
  /** Whoever has the app open, by their ids. */
  readonly present = new Set<string>();
  readonly company = new Company(
    (to, update) => this.told.push({ to, ...structuredClone(update) }),
    (userId) => this.present.has(userId),
  );

  /** Throws where the server would refuse, with the status in the message. */
  ask<Result>(actor: UserDTO, request: string, body?: unknown): Result {
    const { pathname, searchParams: query } = new URL(request.replace(/^\S+ /, ''), 'http://company.example');
    const route = router.find(request.split(' ')[0] ?? '', pathname);
    if (!route) {
      throw new Error(`There is no ${request}`);
    }
    return route.handler({
      actor: this.company.users.get(actor.user_id),
      params: route.params,
      query,
      body: () => structuredClone(body),
      company: this.company,
      origin: 'http://company.example',
    } as TenantRequest<Record<string, string>>) as Result;
  }

  /** Who was told since the last time, and of what. */
  news(): string[] {
    return this.told
      .splice(0)
      .map(({ to, type, action }) => `${this.company.users.get(to).first_name}: ${type} ${action}`)
      .sort();
  }
}
