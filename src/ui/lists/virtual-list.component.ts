import { NgTemplateOutlet } from '@angular/common';
import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  contentChild,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  input,
  linkedSignal,
  output,
  signal,
  TemplateRef,
  untracked,
  viewChild,
  viewChildren,
} from '@angular/core';
import { isIosDevice } from '@kavo/platform/device/platform-flags';
import { whenIdle } from '@kavo/platform/page/when-idle';
import { heightsOf } from './row-heights';
import { RowLayout } from './row-layout';

/** Rows that are drawn above and below the view. */
const BUFFER = 10;
/** In px: what is drawn of them at a time, since many at once would hold up the scrolling. */
const STRETCH = 400;
/** Milliseconds between two such stretches in Safari, which doesn't say when it is idle. */
const PAUSE = 30;
/** Between the edge of the view and a row that is scrolled to. */
const ROOM = 20;
/** By then the rows around one that was scrolled to have their heights. */
const SETTLING = 1000;
/** Without a scroll event for this long, a list stands still. */
const REST = 150;

/** A stretch of the list, by the positions of its rows. */
interface Range {
  first: number;
  last: number;
}

/** The row that stays where it is while others change. */
interface Anchor {
  key: string;
  position: number;
  /** How far it begins below the upper edge of the scroller; in a list that is read upwards, how far below that it ends. */
  distance: number;
}

/**
 * A list that draws only the rows near the view, each as high as it is. Heights are remembered, so that a list opens at
 * the same place again; and when something above the view changes its height, what one reads stays where it is.
 *   <kavo-virtual-list [items]="ids()" [scroller]="content.element"><ng-template let-item>…</ng-template></kavo-virtual-list>
 */
@Component({
  selector: 'kavo-virtual-list',
  imports: [NgTemplateOutlet],
  template: `
    <div #ruler class="ruler"></div>
    @for (row of rows(); track row.key) {
      <div
        #row
        class="row-of-list"
        [attr.role]="role() === 'list' ? 'listitem' : null"
        [attr.aria-posinset]="role() === 'list' ? row.position + 1 : null"
        [attr.aria-setsize]="role() === 'list' ? -1 : null"
        [attr.data-position]="row.position"
        [style.z-index]="readUpwards() || opensUpwards() ? row.position : items().length - row.position"
      >
        <ng-container
          [ngTemplateOutlet]="template()"
          [ngTemplateOutletContext]="{ $implicit: row.item, index: row.position, width: width() }"
        />
      </div>
    }
  `,
  styles: `
    :host {
      isolation: isolate;
      position: relative;
      display: block;
    }

    /* As wide as the list, and never higher. */
    .ruler {
      position: absolute;
      inset: 0 0 auto;
    }

    .row-of-list {
      position: absolute;
      inset: 0 0 auto;
      contain: layout style;
    }
  `,
  host: {
    '[attr.role]': 'rows().length ? role() : null',
    '(focusin)': 'noteFocus($event.target)',
    '(focusout)': 'noteFocus($event.relatedTarget)',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VirtualListComponent<Item> {
  readonly items = input.required<readonly Item[]>();
  /** What scrolls; other things may stand above and below the list in it. */
  readonly scroller = input.required<HTMLElement>();
  readonly key = input((item: Item) => String(item));
  /** A guess for a row that was never drawn at this width. */
  readonly estimate = input<(item: Item, width: number) => number>(() => 72);
  readonly gap = input(0);
  /** The rows of a feed are articles by themselves. */
  readonly role = input<'list' | 'feed' | null>('list');
  /** The latest rows stand at the end, and older ones come in above what is read. */
  readonly readUpwards = input(false);
  /** What opens in a row lies over the rows before it, not over those that follow. */
  readonly opensUpwards = input(false);

  /** The last row has come into view. */
  readonly endReached = output();
  /** Which row is the first in view, below the bar of the page. */
  readonly firstIndexChange = output<number>();
  readonly lastIndexChange = output<number>();

  protected readonly template = contentChild.required<TemplateRef<unknown>>(TemplateRef);
  private readonly rowElements = viewChildren<ElementRef<HTMLElement>>('row');
  private readonly ruler = viewChild.required<ElementRef<HTMLElement>>('ruler');
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected readonly width = signal(0);
  private readonly heights = computed(() => heightsOf(this.width()));
  /** Changes whenever a row turns out to be higher or lower than thought. */
  private readonly measured = signal(0);
  private readonly keys = computed(() => this.items().map(this.key()));
  private readonly layout = computed(() => {
    this.measured();
    const [keys, items, estimate, heights, width] = [
      this.keys(),
      this.items(),
      this.estimate(),
      this.heights(),
      this.width(),
    ];
    return new RowLayout(
      keys,
      (position) => heights.get(keys[position] as string) ?? estimate(items[position] as Item, width),
      this.gap(),
    );
  });

  /** The first and the last row in view. They stay the same when others come in above them, and need not be drawn anew. */
  private readonly range = linkedSignal<readonly string[], Range>({
    source: this.keys,
    computation: (keys, former) =>
      former ? moveRange(former.value, former.source, keys) : { first: 0, last: -1 },
    equal: isSameRange,
  });
  readonly lastIndex = computed(() => this.range().last);
  /** The rows in view at once, those around them bit by bit. */
  private readonly drawn = linkedSignal<{ keys: readonly string[]; range: Range }, Range>({
    source: () => ({ keys: this.keys(), range: this.range() }),
    computation: ({ keys, range }, former) => {
      const held = new Set(former?.source.keys.slice(former.value.first, former.value.last + 1));
      const isHeld = (position: number) => held.has(keys[position] as string);
      let { first, last } = range;
      while (first > range.first - BUFFER && isHeld(first - 1)) {
        first--;
      }
      while (last < range.last + BUFFER && isHeld(last + 1)) {
        last++;
      }
      return { first, last };
    },
    equal: isSameRange,
  });
  /** The row that has the focus stays, however far one scrolls: keys would lead nowhere without it. */
  private readonly focused = signal<string | undefined>(undefined);
  protected readonly rows = computed(() => {
    const { first, last } = this.drawn();
    const [keys, items, focused] = [this.keys(), this.items(), this.focused()];
    const rowAt = (position: number) => ({
      item: items[position] as Item,
      position,
      key: keys[position],
    });
    const rows = items.slice(first, last + 1).map((_, index) => rowAt(first + index));
    const away = focused === undefined ? -1 : keys.indexOf(focused);
    return [
      ...(away >= 0 && away < first ? [rowAt(away)] : []),
      ...rows,
      ...(away > last ? [rowAt(away)] : []),
    ];
  });

  /** How far below the top of the scrolled content the list begins. */
  private top = 0;
  private anchor?: Anchor;
  /** As the rows stand now. */
  private formerLayout?: RowLayout;
  /** What a list that is being thrown owes its scroll position: on iOS a new one would stop it. */
  private owed = 0;
  /** Where the scroller stood when the rows were last looked at. */
  private formerScrollTop = 0;
  private isScrolling = false;
  /** On the way to the top of everything no row is held in its place: that would end the way. */
  private isOnWayToTop = false;
  /** Nobody has touched the page since a row was scrolled to. */
  private isRowSought = false;
  private isDrawingAhead = false;
  /** The keys of the rows that were drawn last. */
  private seenKeys = new Set<string | undefined>();
  private restTimer?: ReturnType<typeof setTimeout>;

  constructor() {
    const sizes = new ResizeObserver((entries) => this.measure(entries));
    const surroundings = new ResizeObserver(() => this.place());
    const onScroll = () => this.onScroll();
    const onTouch = () => {
      this.anchor = undefined;
      this.isOnWayToTop = false;
      this.isRowSought = false;
    };
    effect((onCleanup) => {
      const scroller = this.scroller();
      // The browser would keep what holds the list in its place, and the list then moves twice.
      scroller.style.overflowAnchor = 'none';
      scroller.addEventListener('scroll', onScroll, { passive: true });
      ['wheel', 'touchstart', 'keydown', 'pointerdown'].forEach((name) =>
        scroller.addEventListener(name, onTouch, { passive: true }),
      );
      // What stands above the list moves it when it comes or grows.
      const watch = () => {
        surroundings.disconnect();
        [scroller, this.ruler().nativeElement, ...elementsAbove(this.host, scroller)].forEach((element) =>
          surroundings.observe(element),
        );
      };
      const content = new MutationObserver(watch);
      levelsAbove(this.host, scroller).forEach((level) => content.observe(level, { childList: true }));
      watch();
      onCleanup(() => {
        content.disconnect();
        surroundings.disconnect();
        scroller.removeEventListener('scroll', onScroll);
        ['wheel', 'touchstart', 'keydown', 'pointerdown'].forEach((name) =>
          scroller.removeEventListener(name, onTouch),
        );
      });
    });
    inject(DestroyRef).onDestroy(() => {
      sizes.disconnect();
      surroundings.disconnect();
      clearTimeout(this.restTimer);
    });

    afterRenderEffect(() => {
      const rows = this.rowElements();
      this.layout();
      untracked(() => {
        sizes.disconnect();
        rows.forEach(({ nativeElement }) => sizes.observe(nativeElement));
        this.arrange();
      });
    });

    effect(() => {
      this.range();
      this.drawn();
      if (this.items().length > 0) {
        void this.drawAhead();
      }
    });

    effect(() => {
      const { first, last } = this.range();
      const count = this.items().length;
      untracked(() => {
        if (last >= 0) {
          this.firstIndexChange.emit(first);
          this.lastIndexChange.emit(last);
        }
        if (count > 0 && last >= count - 1) {
          this.endReached.emit();
        }
      });
    });
  }

  /**
   * Brings a row to the edge of the view where reading begins, and keeps it there until the rows around it have their
   * heights.
   */
  scrollToIndex(position: number): void {
    const key = this.keys()[position];
    if (key !== undefined) {
      this.place();
      this.isRowSought = true;
      const anchor = (this.anchor = { key, position, distance: ROOM });
      setTimeout(() => this.anchor === anchor && (this.anchor = undefined), SETTLING);
      this.arrange();
    }
  }

  /** Smoothly, and to what has come in there meanwhile. */
  scrollToTop(): void {
    const scroller = this.scroller();
    this.anchor = undefined;
    this.isRowSought = false;
    this.isOnWayToTop = scroller.scrollTop > 0;
    scroller.scrollTo({ top: 0, behavior: 'smooth' });
    this.awaitRest();
  }

  protected noteFocus(target: EventTarget | null): void {
    const row = (target as Element | null)?.closest<HTMLElement>('.row-of-list');
    const isHere = !!row && this.host.contains(row);
    this.focused.set(isHere ? this.keys()[Number(row.dataset['position'])] : undefined);
  }

  private onScroll(): void {
    this.isScrolling = true;
    this.awaitRest();
    this.look();
  }

  private awaitRest(): void {
    clearTimeout(this.restTimer);
    this.restTimer = setTimeout(() => this.onRest(), REST);
  }

  private onRest(): void {
    this.isScrolling = false;
    if (this.isOnWayToTop) {
      // A page that was busy may have ended the way, or never begun it.
      this.isOnWayToTop = false;
      this.scroller().scrollTop = 0;
    }
    if (this.owed !== 0) {
      this.arrange();
    }
  }

  /** What one sees stands first; each stretch that is drawn brings the next. */
  private async drawAhead(): Promise<void> {
    if (this.isDrawingAhead) {
      return;
    }
    this.isDrawingAhead = true;
    await whenIdle(PAUSE);
    this.isDrawingAhead = false;
    const [layout, range, end] = [this.layout(), this.range(), this.items().length - 1];
    this.drawn.update(({ first, last }) => ({
      first: Math.min(
        first,
        Math.max(0, range.first - BUFFER, layout.rowAt(layout.startOf(first) - STRETCH)),
      ),
      last: Math.max(
        last,
        Math.min(end, range.last + BUFFER, layout.rowAt(layout.startOf(last + 1) + STRETCH)),
      ),
    }));
  }

  /** Which rows are in view. */
  private look(): void {
    const { scrollTop, clientHeight } = this.scroller();
    this.formerScrollTop = scrollTop;
    const layout = this.layout();
    const above = scrollTop + this.owed - this.top;
    if (this.width() > 0 && this.items().length > 0) {
      this.range.set({
        first: layout.rowAt(above),
        last: layout.rowAt(above + clientHeight),
      });
    }
  }

  private measure(entries: readonly ResizeObserverEntry[]): void {
    const [heights, estimate, width] = [this.heights(), this.estimate(), this.width()];
    const anchor = this.findAnchor();
    let hasChanged = false;
    for (const { target, borderBoxSize } of entries) {
      const position = Number((target as HTMLElement).dataset['position']);
      const key = this.keys()[position];
      const height = borderBoxSize[0]?.blockSize ?? 0;
      if (key !== undefined && height > 0) {
        // A right guess leaves the thousands of other rows where they stand.
        hasChanged ||= (heights.get(key) ?? estimate(this.items()[position] as Item, width)) !== height;
        heights.set(key, height);
      }
    }
    this.seenKeys = new Set(this.rows().map(({ key }) => key));
    if (hasChanged) {
      this.measured.update((count) => count + 1);
      // Before the next picture is drawn: nobody sees the rows at their former places.
      this.arrange(anchor);
    }
  }

  /** The list has another width, or another place among what scrolls with it. */
  private place(): void {
    // What grows above the list may be what one reads, unless one was led to a row.
    const anchor = this.findAnchor(this.isRowSought ? { isNeeded: true } : { lowestStart: 0 });
    this.width.set(this.host.clientWidth);
    this.arrange(anchor);
  }

  private arrange(anchor = this.findAnchor()): void {
    const layout = this.layout();
    this.formerLayout = layout;
    const scroller = this.scroller();
    this.host.style.height = `${layout.height}px`;
    // A short chat stands at the lower edge, and begins higher up when it grows.
    this.top = Math.round(
      this.host.getBoundingClientRect().top - scroller.getBoundingClientRect().top + scroller.scrollTop,
    );
    const position = anchor ? layout.find(anchor.key, anchor.position) : -1;
    if (anchor && position >= 0) {
      const wanted = this.top + this.edgeOf(layout, position) - anchor.distance;
      const difference = Math.round(wanted - scroller.scrollTop);
      this.owed = isIosDevice && this.isScrolling ? difference : 0;
      if (difference !== 0 && this.owed === 0) {
        scroller.scrollTop += difference;
      }
    }
    for (const { nativeElement: row } of this.rowElements()) {
      row.style.translate = `0 ${layout.startOf(Number(row.dataset['position'])) - this.owed}px`;
    }
    this.look();
  }

  /**
   * The row at which reading begins; unless it `isNeeded`, none at the top of everything, where what is new may come in, or
   * when the list begins lower in the view than `lowestStart`.
   */
  private findAnchor({ isNeeded = false, lowestStart = this.scroller().clientHeight / 2 } = {}):
    Anchor | undefined {
    const layout = this.formerLayout;
    const { scrollTop, clientHeight, scrollHeight } = this.scroller();
    const isUpwards = this.readUpwards();
    if (this.anchor && isUpwards) {
      // The view may become lower meanwhile, as by a composer that grows.
      return { ...this.anchor, distance: clientHeight - ROOM };
    }
    const isAtTop = scrollTop <= 0 && !isUpwards && !isNeeded;
    if (this.anchor || !layout || this.isOnWayToTop || isAtTop) {
      return this.anchor;
    }
    // When something below the list goes before the list has grown, the browser cuts the position off.
    const isCutOff = isUpwards && scrollTop + clientHeight >= scrollHeight - 1;
    const stoodAt = isCutOff ? Math.max(scrollTop, this.formerScrollTop) : scrollTop;
    const above = stoodAt + this.owed - this.top;
    const [first, last] = [layout.rowAt(above), layout.rowAt(above + clientHeight)];
    const position = isUpwards ? last : this.firstSeen(layout, first, last);
    const key = layout.keyAt(position);
    return key === undefined || (-above > lowestStart && !isUpwards && !isNeeded)
      ? undefined
      : { key, position, distance: this.edgeOf(layout, position) - above };
  }

  /** Of rows that come in from above one has read nothing yet: what follows them stays. */
  private firstSeen(layout: RowLayout, first: number, last: number): number {
    for (let position = first; position <= last; position++) {
      if (this.seenKeys.has(layout.keyAt(position))) {
        return position;
      }
    }
    return first;
  }

  /** How far below the top of the list the edge of a row stands that stays in place. */
  private edgeOf(layout: RowLayout, position: number): number {
    return layout.startOf(this.readUpwards() ? position + 1 : position);
  }
}

function isSameRange(a: Range, b: Range): boolean {
  return a.first === b.first && a.last === b.last;
}

function moveRange(range: Range, former: readonly string[], keys: readonly string[]): Range {
  const key = former[range.first];
  const first = key === undefined || keys[range.first] === key ? range.first : keys.indexOf(key);
  return first < 0 ? range : { first, last: range.last + first - range.first };
}

/** What holds the element, up to what scrolls. */
function levelsAbove(element: Element, scroller: Element): Element[] {
  const parent = element === scroller ? null : element.parentElement;
  return parent ? [parent, ...levelsAbove(parent, scroller)] : [];
}

function elementsAbove(element: Element, scroller: Element): Element[] {
  return [element, ...levelsAbove(element, scroller)].slice(0, -1).flatMap((level) => {
    const siblings = [...(level.parentElement?.children ?? [])];
    return siblings.slice(0, siblings.indexOf(level));
  });
}
