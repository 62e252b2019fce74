import { callLink } from './call-link';

it.each([
  ['+49 40 5550101', 'tel:+49 40 5550101'],
  ['+49 (0)40 5550101', 'tel:+49 40 5550101'],
  ['0044(0)20 5550101', 'tel:004420 5550101'],
  ['+39 (0)6 5550101', 'tel:+39 (0)6 5550101'],
  ['(0)40 5550101', 'tel:(0)40 5550101'],
])('%s is called by %s', (number, link) => {
  expect(callLink(number)).toBe(link);
});
