import { avatarColor } from './avatar-color';

describe('avatarColor', () => {
  it.each([
    ['AB', 'yellow'],
    ['A', 'orange'],
  ])('gives the letters %s their colour', (letters, color) => {
    expect(avatarColor(letters)).toBe(color);
  });
});
