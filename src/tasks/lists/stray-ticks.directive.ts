import { DestroyRef, Directive, ElementRef, inject, input } from '@angular/core';

/** So long nobody has seen yet that the rows have moved; in milliseconds. */
const REACTION_TIME = 300;

/** On what surrounds a list of tasks: drops the ticks that were meant for a row which has just gone. */
@Directive({
  selector: '[kavoStrayTicks]',
  host: { '(click)': 'drop($event)' },
})
export class StrayTicksDirective {
  /** How many tasks there are. Rows that leave a long list because somebody scrolls take none of them along. */
  readonly count = input.required<number>({ alias: 'kavoStrayTicks' });

  private movedAt = -Infinity;

  constructor() {
    let shown = 0;
    const rows = new MutationObserver((changes) => {
      const count = this.count();
      const gone = changes.flatMap(({ removedNodes }) => [...removedNodes].filter(hasTask)).length;
      if (count < shown && gone) {
        this.movedAt = performance.now();
        // Others may still be fading.
        shown -= gone;
      }
      // A ticked row fades first, and is gone later than its task.
      shown = Math.max(shown, count);
    });
    const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
    rows.observe(nativeElement, { childList: true, subtree: true });
    inject(DestroyRef).onDestroy(() => rows.disconnect());
  }

  /** Keys follow the focus, wherever that has moved. */
  protected drop(event: MouseEvent): void {
    const isByKey = event.detail === 0;
    const isTick = !!(event.target as Element).closest('kavo-checkbox');
    if (isTick && !isByKey && performance.now() - this.movedAt < REACTION_TIME) {
      event.preventDefault();
    }
  }
}

const hasTask = (node: Node) => node instanceof Element && !!node.querySelector('kavo-task-row');
