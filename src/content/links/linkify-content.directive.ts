import { computed, Directive, input } from '@angular/core';
import { linkifyText } from './linkify-text';

/** Shows a text that somebody wrote, with its addresses as links. */
@Directive({ selector: '[kavoLinkifyContent]', host: { '[innerHTML]': 'markup()' } })
export class LinkifyContentDirective {
  readonly kavoLinkifyContent = input<string | null>();

  protected readonly markup = computed(() => linkifyText(this.kavoLinkifyContent()));
}
