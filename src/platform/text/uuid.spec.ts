import { generateUuid, isUuid } from './uuid';

describe('uuid', () => {
  it('generates identifiers of version 4 that differ', () => {
    const uuids = Array.from({ length: 200 }, generateUuid);

    expect(new Set(uuids).size).toBe(200);
    for (const uuid of uuids) {
      expect(uuid).toMatch(/^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/);
    }
  });

  it.each([
    ['0b6d1c9e-52f1-4f0a-9f5e-6a1d3c2b4e5f', true],
    ['user0001-ziel-zzzz-xxxx-0123456789xy', true],
    ['0B6D1C9E-52F1-4F0A-9F5E-6A1D3C2B4E5F', false],
    ['/users/0b6d1c9e-52f1-4f0a-9f5e-6a1d3c2b4e5f', false],
    [undefined, false],
  ])('recognises %s: %s', (text, expected) => {
    expect(isUuid(text)).toBe(expected);
  });
});
