import { DestroyRef, inject } from '@angular/core';
import { Router } from '@angular/router';

/** Leads on from the page that asks for it as it is built. Whoever has gone elsewhere meanwhile is not called back. */
export function goOnTo(): (address: string) => void {
  const router = inject(Router);
  const page = inject(DestroyRef);
  return (address) => {
    if (!page.destroyed) {
      void router.navigateByUrl(address);
    }
  };
}
