import { type Provider } from '@angular/core';

/** Every kind of write that the queue sends; what is missing here waits unsent after a reload. */
export const pendingWrites: Provider[] = [];
