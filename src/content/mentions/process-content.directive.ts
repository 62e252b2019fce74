import { computed, Directive, inject, input } from '@angular/core';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { ContentProcessorService } from '../code/content-processor.service';
import { provideContentProcessor } from '../code/provide-content-processor';
import { SyntaxHighlightingContentProcessor } from '../code/syntax-highlighting-content-processor';
import { inOneElement } from '../marked-text';

/** Shows a text that somebody wrote, with its links and, where the tenant wants it, its code, which can be copied. */
@Directive({
  selector: '[kavoProcessContent]',
  providers: [provideContentProcessor()],
  host: {
    '[innerHTML]': 'markup()',
    '(click)': 'copy($event)',
    '(keydown.enter)': 'copy($event)',
    '(keydown.space)': 'copy($event)',
  },
})
export class ProcessContentDirective {
  readonly kavoProcessContent = input<string | null>();

  private readonly processor = inject(ContentProcessorService);
  private readonly snackbar = inject(SnackbarService);
  protected readonly markup = computed(() =>
    inOneElement(this.processor.processContent(this.kavoProcessContent())),
  );

  protected copy({ target }: Event): void {
    if (
      this.processor instanceof SyntaxHighlightingContentProcessor &&
      target instanceof Element &&
      target.classList.contains(this.processor.copyButtonClass)
    ) {
      const code = target.parentElement?.querySelector('pre')?.innerText ?? '';
      navigator.clipboard
        .writeText(code)
        .then(() => this.snackbar.dispatchStandard('GLOBAL.COPYTOCLIPBOARD', { withTranslation: true }))
        .catch(reportError);
    }
  }
}
