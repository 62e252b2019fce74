import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';

/** Brings those who come back to a list to where they left it. */
@Injectable({ providedIn: 'root' })
export class ListPositionsService {
  private readonly router = inject(Router);
  private readonly positions = new Map<string, number>();

  /** Of the list that is being opened: 0 unless one comes back to it. */
  get scrollPosition(): number {
    const isReturning = this.router.currentNavigation()?.trigger === 'popstate';
    return (isReturning && this.positions.get(this.router.url)) || 0;
  }

  set scrollPosition(position: number) {
    this.positions.set(this.router.url, position);
  }
}
