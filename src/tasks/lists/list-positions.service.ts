import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';

/** Brings those who come back to a list to where they left it. */
@Injectable({ providedIn: 'root' })
export class ListPositionsService {
  private readonly router = inject(Router);
  private readonly positions = new Map<string, number>();

  /** Of the list that is being opened: 0 unless one comes back to it. */
  get scrollPosition(): number {
    // A list in a frame that is new itself is built when the way there has ended.
    const navigation = this.router.currentNavigation() ?? this.router.lastSuccessfulNavigation();
    const isReturning = navigation?.trigger === 'popstate';
    return (isReturning && this.positions.get(this.router.url)) || 0;
  }

  set scrollPosition(position: number) {
    this.positions.set(this.router.url, position);
  }
}
