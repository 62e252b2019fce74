import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { type Mention } from '@kavo/model/mentions/mention';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { LinkHandlerDirective } from '../links/link-handler.directive';
import { isLong } from '../marked-text';
import { MentionsService } from './mentions.service';
import { ProcessContentDirective } from './process-content.directive';

/** A stored text with its links; a click on a mention asks for the profile of that person. */
@Component({
  selector: 'kavo-body-with-mentions',
  imports: [LinkHandlerDirective, ProcessContentDirective, TranslatePipe],
  template: `
    @for (segment of segments(); track $index) {
      @if (!segment.isMention) {
        <span kavoLinkHandler [kavoProcessContent]="segment.text"></span>
      } @else if (segment.isDeletedUser) {
        <bdi class="deleted">&#64;{{ 'USER.DELETED.name' | translate }}</bdi>
      } @else {
        <bdi
          class="mention"
          role="button"
          tabindex="0"
          (click)="showProfile.emit(segment.id)"
          (keydown.enter)="showProfile.emit(segment.id)"
          (keydown.space)="$event.preventDefault(); showProfile.emit(segment.id)"
          >{{ segment.name }}</bdi><span>{{ segment.text.slice(segment.name.length) }}</span>
      }
    }
  `,
  styles: `
    :host {
      overflow-wrap: anywhere;
      white-space: pre-wrap;
    }

    /* Where blanks may hang over the edge, browsers take many seconds to break a text of thousands of words. */
    :host(.long-text) {
      white-space: break-spaces;
    }

    /* Mentions and links alike. */
    :host(.from-me) {
      --theme-color-primary-text: var(--theme-color-secondary-contrast);
    }

    .mention {
      color: var(--theme-color-primary-text);
      font-weight: 600;
      cursor: pointer;
    }

    /* On the colour of an own bubble it would be hard to read. */
    :host(:not(.from-me)) .deleted {
      opacity: 0.6;
    }
  `,
  host: { '[class.from-me]': 'fromMe()', '[class.long-text]': 'isLong(text())' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BodyWithMentionsComponent {
  /** "@" and an id stand for a person. */
  readonly text = input<string>();
  readonly mentions = input<readonly Mention[]>();
  /** Inside a bubble of the user's own. */
  readonly fromMe = input(false);
  /** The id of the person. */
  readonly showProfile = output<string>();

  private readonly service = inject(MentionsService);
  protected readonly isLong = isLong;
  protected readonly segments = computed(() => this.service.parseBody(this.text(), this.mentions()));
}
