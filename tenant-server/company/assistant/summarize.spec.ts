/*
 * Checks which sentences win and that they keep their place in the text.
 */
import { expect, it } from 'vitest';
import { summarize } from './summarize';

it('picks the sentences that the others are about, in their order', () => {
  const text = `Good morning! Gate 4 stays closed until Friday, because the gate needs a new motor.
Lorries for the closed gate unload at gate 2 until Friday. The canteen has soup.`;
  // The lorries weigh 16/√7 ≈ 6.05, gate 4 weighs 18/√9 = 6, the other two 1.41 each; the result
  // still follows the text, not the weight.
  expect(summarize(text)).toBe(
    'Gate 4 stays closed until Friday, because the gate needs a new motor. Lorries for the closed gate unload at gate 2 until Friday.',
  );
  expect(summarize('Hello')).toBe('Hello');
});
