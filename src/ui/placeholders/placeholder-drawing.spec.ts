/*
 * Renders every picture twice and compares the ids of the two, since a repeated id would let one
 * drawing use the definitions of the other.
 */
import { TestBed } from '@angular/core/testing';
import { PlaceholderDrawingComponent, type PlaceholderPicture } from './placeholder-drawing.component';

/**
 * A record instead of a list, so that a picture missing here does not compile.
 */
const pictures: Record<PlaceholderPicture, true> = {
  activities: true,
  chat: true,
  chatList: true,
  groupChat: true,
  groupList: true,
  posts: true,
  savedPosts: true,
  scheduledPosts: true,
  search: true,
  tasks: true,
};

it.each(Object.keys(pictures))('%s: each of two pictures on a page has shadows of its own', (picture) => {
  const [first, second] = [1, 2].map(() => {
    const drawing = TestBed.createComponent(PlaceholderDrawingComponent);
    drawing.componentRef.setInput('picture', picture);
    drawing.detectChanges();
    const element = drawing.nativeElement as HTMLElement;
    const ids = [...element.querySelectorAll('[id]')].map(({ id }) => id);
    const references = [...element.querySelectorAll('[filter], [clip-path]')].map(
      (shape) => shape.getAttribute('filter') ?? shape.getAttribute('clip-path'),
    );
    // Without ids the next check would compare two empty lists and pass.
    expect(ids).not.toHaveLength(0);
    // Sorted, since definitions and uses may come in different orders.
    expect(references.toSorted()).toEqual(ids.map((id) => `url(#${id})`).toSorted());
    return ids;
  });
  expect(second?.filter((id) => first?.includes(id))).toEqual([]);
});
