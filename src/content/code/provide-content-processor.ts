import { inject, type Provider } from '@angular/core';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { TextService } from '@kavo/translations/text.service';
import { ContentProcessorService } from './content-processor.service';
import { SyntaxHighlightingContentProcessor } from './syntax-highlighting-content-processor';

/** For whatever shows messages: the tenant decides whether code in them is highlighted. */
export function provideContentProcessor(): Provider {
  return {
    provide: ContentProcessorService,
    useFactory: () => {
      const plain = new ContentProcessorService();
      return inject(RuntimeConfigService).syntaxHighlightingEnabled
        ? new SyntaxHighlightingContentProcessor(plain, inject(TextService).get('CHAT.copy'))
        : plain;
    },
  };
}
