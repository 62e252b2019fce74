/*
 * Sends requests as two different users to one company, whose state carries over from each request
 * to the next.
 */
import { expect, it } from 'vitest';
import { AskedCompany } from '../asked-company.fixture';
import { ada, ben } from '../users/users.demo';

it('has no quiet time until an administrator sets one, field by field', () => {
  const acme = new AskedCompany();
  const address = '/api/v1/settings/notification/quiet-time';
  expect(() => acme.ask(ada, `GET ${address}`)).toThrow('404');
  expect(() => acme.ask(ben, `PATCH ${address}`, {})).toThrow('403');
  acme.ask(ada, `PATCH ${address}`, { quiet_weekdays: ['SUNDAY'] });
  // Names only one field, so the weekdays from the request before have to survive.
  acme.ask(ada, `PATCH ${address}`, { quiet_hours_enabled: true });
  expect(acme.ask(ada, `GET ${address}`)).toMatchObject({
    quiet_weekdays: ['SUNDAY'],
    quiet_hours_enabled: true,
  });
  acme.company.close();
});
