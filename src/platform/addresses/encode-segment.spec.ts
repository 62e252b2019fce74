import { encodeSegment } from './encode-segment';

it.each([
  ['5f0c-1a', '5f0c-1a'],
  ['../../api/v1/chats?a=b', '..%2F..%2Fapi%2Fv1%2Fchats%3Fa%3Db'],
  ['..', '_'],
  ['cut \ud83d', 'cut%20%EF%BF%BD'],
  ['📎', '%F0%9F%93%8E'],
])('writes %j as %s', (text, segment) => {
  expect(encodeSegment(text)).toBe(segment);
  expect(new URL(`/media/groups/${segment}`, 'https://acme.example').pathname).toBe(
    `/media/groups/${segment}`,
  );
});
