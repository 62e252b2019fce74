import {
  autoUpdate,
  computePosition,
  type ComputePositionConfig,
  type ComputePositionReturn,
} from '@floating-ui/dom';

/** Keeps a panel beside what it belongs to while the page scrolls and changes its size. */
export class FloatingLayer {
  private stopFollowing?: () => void;

  /** Without options, the panel needs no place of its own for now. */
  constructor(
    private readonly panel: HTMLElement,
    private readonly options: () => Partial<ComputePositionConfig> | undefined,
    private readonly onPlaced: (place?: ComputePositionReturn) => void,
  ) {}

  /** Resolves when the panel has its first place. */
  async follow(anchor: Element): Promise<void> {
    this.release();
    let isOver = false;
    this.stopFollowing = () => (isOver = true);
    await this.place(anchor);
    if (!isOver) {
      this.stopFollowing = autoUpdate(anchor, this.panel, () => void this.place(anchor));
    }
  }

  async place(anchor: Element): Promise<void> {
    if (!anchor.isConnected) {
      // It stays where it was rather than jump into a corner.
      return;
    }
    const options = this.options();
    this.onPlaced(options && (await computePosition(anchor, this.panel, { strategy: 'fixed', ...options })));
  }

  release() {
    this.stopFollowing?.();
    this.stopFollowing = undefined;
  }
}
