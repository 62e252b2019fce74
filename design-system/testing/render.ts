/** Puts markup on the empty page and returns its first element, once the kit's elements in it have rendered. */
export async function render<Root extends Element>(markup: string): Promise<Root> {
  document.body.innerHTML = markup;
  const elements = [...document.body.querySelectorAll<HTMLVornoTextElement>('*')];
  await Promise.all(elements.map((element) => element.componentOnReady?.()));
  return document.body.firstElementChild as Root;
}
