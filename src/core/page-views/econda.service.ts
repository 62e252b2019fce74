import { inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { getDeviceLanguage } from '@kavo/platform/device/device-language';
import { environment } from '@kavo/platform/environment/build';
import { filter } from 'rxjs';
import { RuntimeConfigService } from '../runtime-config/runtime-config.service';

export interface PageViewEvent {
  content: string;
  marker?: string;
}

/** What the analytics vendor's script finds in the page; it takes over the stored events and replaces `send`. */
interface TrackingGlobals {
  econda?: { onReady: (() => void)[]; ready: (callback: () => void) => void };
  emos3?: {
    defaults: { countryid: string; langid: string };
    stored: PageViewEvent[];
    send: (event: PageViewEvent) => void;
  };
}

const IDS = /[\da-f]{8}-[\da-f]{4}-[\da-f]{4}-[\da-f]{4}-[\da-f]{12}/gi;

/** Tells the analytics service which screens are opened, for tenants that want it. */
@Injectable({ providedIn: 'root' })
export class EcondaService {
  private readonly router = inject(Router);
  private readonly config = inject(RuntimeConfigService);
  private readonly isEnabled = this.config.clientTrackingEnabled === true;
  private readonly page = window as Window & TrackingGlobals;

  init(): void {
    this.provideGlobals();
    if (!this.isEnabled) {
      return;
    }
    this.loadVendorScript();
    this.router.events.pipe(filter((event) => event instanceof NavigationEnd)).subscribe(({ url }) => {
      const [firstSegment] = url.slice(1).split(/[/?#]/, 1);
      this.send({ content: url.includes('/post/') || firstSegment ? url : 'startpage' });
    });
  }

  send({ content }: PageViewEvent): void {
    if (!this.isEnabled) {
      return;
    }
    if (this.page.emos3) {
      this.page.emos3.send({ content: this.sanitizePath(content), marker: this.config.tenant });
    } else {
      console.error('[EcondaService] EMOS3 not init');
    }
  }

  /** Which post or chat it was is nobody's business. */
  sanitizePath(path: string): string {
    return path.replace(IDS, 'detail');
  }

  private provideGlobals(): void {
    const onReady: (() => void)[] = [];
    this.page.econda = { onReady, ready: (callback) => onReady.push(callback) };
    const stored: PageViewEvent[] = [];
    this.page.emos3 ??= {
      defaults: { countryid: 'DE', langid: getDeviceLanguage() },
      stored,
      send: (event) => stored.push(event),
    };
  }

  private loadVendorScript(): void {
    const { loaderUrl, clientKey, containerId } = environment.pageViewTracking;
    if (loaderUrl) {
      const script = document.createElement('script');
      script.src = loaderUrl;
      script.defer = true;
      script.setAttribute('client-key', clientKey);
      script.setAttribute('container-id', containerId);
      document.body.append(script);
    }
  }
}
