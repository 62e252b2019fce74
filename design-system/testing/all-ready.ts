type LoadedElement = Element & { componentOnReady?: () => Promise<unknown> };

/** Resolves once the kit's elements in a container have rendered. */
export async function allReady(container: Element): Promise<void> {
  const elements: LoadedElement[] = [...container.querySelectorAll('*')];
  await Promise.all(elements.map((element) => element.componentOnReady?.()));
}
