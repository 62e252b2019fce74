import { Injectable } from '@angular/core';

/** Local copies of the pictures that were sent from this page, so that they show at once and are not fetched back. */
@Injectable({ providedIn: 'root' })
export class ObjectUrlCacheService {
  private readonly urls = new Map<string, string>();

  createObjectUrl(blob: Blob): string | null {
    try {
      return URL.createObjectURL(blob);
    } catch (error) {
      console.error('createObjectURL not supported', error);
      return null;
    }
  }

  get(fileId: string | null | undefined): string | undefined {
    return this.urls.get(fileId ?? '');
  }

  set(fileId: string | null | undefined, blob: Blob | null | undefined): void {
    const url = fileId && blob && this.createObjectUrl(blob);
    if (url) {
      this.urls.set(fileId, url);
    }
  }
}
