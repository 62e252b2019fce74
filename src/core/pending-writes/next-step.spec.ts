import { HttpErrorResponse } from '@angular/common/http';
import { nextStep, statusOf, type FailedTries } from './next-step';

const answer = (status: number) => new HttpErrorResponse({ status });

it.each<[unknown, FailedTries, string]>([
  [answer(0), { 0: 1000 }, 'again'],
  ['[Keycloak Service] No Refresh Token', { 0: 1 }, 'again'],
  [answer(400), { 400: 1 }, 'failed'],
  [answer(500), { 500: 3 }, 'again'],
  [answer(500), { 500: 4 }, 'failed'],
  [answer(401), { 401: 9 }, 'again'],
  [answer(401), { 401: 10 }, 'failed'],
  [answer(502), { 502: 2 }, 'again'],
  [answer(502), { 502: 3 }, 'after others'],
  [new TypeError('A mistake of ours'), { '-1': 1 }, 'failed'],
])('after %o and %o a write is to go: %s', (error, tries, kind) => {
  expect(tries[statusOf(error)]).toBeGreaterThan(0);
  expect(nextStep(error, tries).kind).toBe(kind);
});
