import { allReady } from './all-ready';

/** Puts markup on the empty page and returns its first element, once the kit's elements in it have rendered. */
export async function render<Root extends Element>(markup: string): Promise<Root> {
  document.body.innerHTML = markup;
  await allReady(document.body);
  return document.body.firstElementChild as Root;
}
