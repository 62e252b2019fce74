/** An item that somebody has put into another place, and its neighbours there; at an end it has one. */
export interface Move {
  id: string;
  above?: string;
  below?: string;
}

/** Puts it beside the same neighbour in a list that has changed meanwhile. Where none is left, it stays. */
export function moveItem<Item extends { id: string }>(
  items: readonly Item[],
  { id, above, below }: Move,
): Item[] {
  const others = items.filter((item) => item.id !== id);
  const indexOf = (neighbour: string | undefined) => others.findIndex((item) => item.id === neighbour);
  const moved = items.filter((item) => item.id === id);
  const place = above && indexOf(above) >= 0 ? indexOf(above) + 1 : indexOf(below);
  return place < 0 ? [...items] : others.toSpliced(place, 0, ...moved);
}
