import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Layers } from './layers';

/** Leads to another page from wherever somebody is: what lies over the page is left first, and may ask. */
@Injectable({ providedIn: 'root' })
export class PageOpener {
  private readonly layers = inject(Layers);
  private readonly router = inject(Router);

  async open(address: string): Promise<void> {
    if (await this.layers.leaveAll()) {
      await this.router.navigateByUrl(address);
    }
  }
}
