import { HttpErrorResponse } from '@angular/common/http';
import { statusOf } from '../http/error-status';
import { nextStep, type FailedTries } from './next-step';

const answer = (status: number) => new HttpErrorResponse({ status });

it.each<[unknown, FailedTries, number | 'failed', number?]>([
  [answer(0), { 0: 1000 }, 6000],
  ['[Keycloak Service] No Refresh Token', { 0: 1 }, 500],
  [answer(400), { 400: 1 }, 'failed'],
  [answer(500), { 0: 5, 500: 1 }, 2500],
  [answer(500), { 500: 2 }, 3750],
  [answer(500), { 500: 3 }, 5625],
  [answer(500), { 500: 4 }, 'failed'],
  [answer(429), { 429: 1 }, 2500],
  [answer(429), { 429: 1000 }, 6000],
  [answer(401), { 401: 9 }, 6000],
  [answer(401), { 401: 10 }, 'failed'],
  [answer(502), { 502: 1000 }, 6000, 19],
  [answer(503), { 503: 1 }, 2500, 19],
  [answer(503), { 503: 1 }, 'failed', 20],
  [answer(504), { 504: 1 }, 'failed', 20],
  [new TypeError('A mistake of ours'), { '-1': 1 }, 'failed'],
])('after %o and %o a write waits: %s', (error, tries, expected, passedOver) => {
  expect(tries[statusOf(error)]).toBeGreaterThan(0);
  expect(nextStep(error, tries, passedOver)).toBe(expected);
});
