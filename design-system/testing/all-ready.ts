/** Resolves once the kit's elements in a container have rendered. */
export async function allReady(container: HTMLElement): Promise<void> {
  const elements = [...container.querySelectorAll<HTMLVornoTextElement>('*')];
  await Promise.all(elements.map((element) => element.componentOnReady?.()));
}
