import { holdPage } from '../navigation/hold-page';

/** What the device had no room for. The browser asks before a page is left that alone has it. */
export class Unkept {
  private readonly holds = new Map<string, () => void>();

  constructor(private readonly isMissed: (id: string) => boolean = () => true) {}

  /** After each try to keep the newest of it, and when there is nothing left to keep. */
  note(id: string, isKept: boolean): void {
    this.holds.get(id)?.();
    this.holds.delete(id);
    if (!isKept) {
      this.holds.set(
        id,
        holdPage(() => this.isMissed(id)),
      );
    }
  }
}
