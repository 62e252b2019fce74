/*
 * Checks that the page of figures opens with a key that an administrator asked for, whoever uses
 * it, and not with a guessed one.
 */
import { expect, it } from 'vitest';
import { type Answer } from '../../http/answer';
import { AskedCompany } from '../asked-company.fixture';
import { ada, ben } from '../users/users.demo';

it('shows its figures to administrators alone', () => {
  const acme = new AskedCompany();
  expect(() => acme.ask(ben, 'POST /api/v1/metabase')).toThrow('403');
  const { url } = acme.ask<{ url: string }>(ada, 'POST /api/v1/metabase');
  const { pathname, search } = new URL(url);
  // `ask` takes a method and a path, hence the address without its origin.
  expect(acme.ask<Answer>(ben, `GET ${pathname}${search}`).body).toContain('Early shift');
  expect(() => acme.ask(ben, `GET ${pathname}?key=guessed`)).toThrow('403');
  acme.company.close();
});
