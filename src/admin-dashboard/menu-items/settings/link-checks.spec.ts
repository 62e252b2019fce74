/*
 * Checks how links are told apart before any request is made: which count as a mailbox, and which
 * pass without being tried.
 */
import { FormControl } from '@angular/forms';
import { isMailAddress, urlIsReachableValidator } from './link-checks';

// An "@" behind a slash or a question mark speaks for the web, unless the link begins with
// mailto:.
it.each([
  ['damage@acme.example', true],
  ['mailto:damage@acme.example?subject=Hall 1/2', true],
  ['mailto:damage@acme.example?cc=ben@acme.example', true],
  ['https://acme.example?to=ben@acme.example', false],
  ['acme.example/@ben.okafor', false],
  ['acme.example?to=ben@acme.example', false],
])('tells the address of a mailbox from one on the web: %s', (link, isMail) => {
  expect(isMailAddress(link)).toBe(isMail);
});

it('lets a telephone be, where no request could reach it', async () => {
  const link = new FormControl('tel:+493415550102', { nonNullable: true });
  // The validator returns a promise here; awaiting an Observable would only give back the
  // Observable itself.
  expect(await urlIsReachableValidator(link)).toBeNull();
});
