import { Injectable, signal } from '@angular/core';
import { whenIdle } from '@kavo/platform/page/when-idle';

/** The elements named `vorno-…`. Whoever shows some of them loads them first, and draws them when they are there. */
@Injectable({ providedIn: 'root' })
export class DesignSystemService {
  private readonly loaded = signal(false);
  private isLoading = false;

  readonly isLoaded = this.loaded.asReadonly();

  /** Lets what the screen shows already stand first. */
  async load(): Promise<void> {
    if (this.isLoading || this.loaded()) {
      return;
    }
    this.isLoading = true;
    try {
      await whenIdle();
      const { defineCustomElements } = await import('vorno-design-system/loader');
      await defineCustomElements();
      this.loaded.set(true);
    } finally {
      this.isLoading = false;
    }
  }
}
