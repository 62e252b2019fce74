import { inject, Injectable, Pipe, type PipeTransform } from '@angular/core';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';

/** The end of a highlight that has not passed yet. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'activePostHighlight' })
export class ActivePostHighlightPipe implements PipeTransform {
  private readonly runtimeConfig = inject(RuntimeConfigService);

  transform(highlightedUntil: Date | string | null | undefined): Date | undefined {
    if (!highlightedUntil || !this.runtimeConfig.postHighlightsEnabled) {
      return undefined;
    }
    const end = new Date(highlightedUntil);
    return end.getTime() < Date.now() ? undefined : end;
  }
}
