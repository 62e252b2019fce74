import { computed, Directive, input } from '@angular/core';
import { inOneElement } from '../marked-text';
import { linkifyText } from './linkify-text';

/** Shows a text that somebody wrote, with its addresses as links. */
@Directive({ selector: '[kavoLinkifyContent]', host: { '[innerHTML]': 'markup()' } })
export class LinkifyContentDirective {
  readonly kavoLinkifyContent = input<string | null>();

  protected readonly markup = computed(() => inOneElement(linkifyText(this.kavoLinkifyContent())));
}
