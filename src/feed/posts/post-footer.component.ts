import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { CommentCountPipe } from '@kavo/comments/comment-count.pipe';
import { type ReactionCount, type ReactionType } from '@kavo/model/reactions';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { PostLikeButtonComponent } from './post-like-button.component';

/** What one can do with a post. */
@Component({
  selector: 'kavo-post-footer',
  imports: [CommentCountPipe, IconComponent, L10nNumberPipe, PostLikeButtonComponent],
  template: `
    <kavo-post-like-button
      [interactionsDisabled]="interactionsDisabled()"
      [reactionList]="own()"
      (reactionSelected)="reactionChange.emit($event)"
    />
    <button
      type="button"
      class="btn text num"
      [attr.aria-label]="commentCount() | commentCount"
      [disabled]="interactionsDisabled()"
      (click)="openComments.emit()"
    >
      <kavo-icon class="s" name="forum" />
      <span class="label" [class.cut]="!inPostRoute()" [class.wide]="!inPostRoute()">{{
        commentCount() | commentCount
      }}</span>
      @if (!inPostRoute()) {
        <span class="narrow">{{ max(0, commentCount()) | l10nNumber }}</span>
      }
    </button>
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: 1fr 1fr;
      margin: 0 16px;
      padding: 4px 0;
      border-top: 1px solid var(--gray-200);
    }

    /* Text of double size puts one below the other. */
    :host(.whole) {
      grid-template-columns: repeat(auto-fit, minmax(min(100%, 7.5rem), 1fr));
    }

    .btn {
      min-width: 0;
      padding-inline: 8px;
    }

    .btn:enabled {
      color: var(--text-medium);
    }

    .narrow {
      display: none;
    }

    @media (max-width: 350px) {
      .wide {
        display: none;
      }

      .narrow {
        display: inline;
      }
    }
  `,
  host: { '[class.whole]': 'inPostRoute()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PostFooterComponent {
  readonly commentCount = input(0);
  readonly reactions = input.required<readonly ReactionCount[]>();
  readonly interactionsDisabled = input(false);
  readonly inPostRoute = input(false);

  readonly openComments = output();
  readonly reactionChange = output<ReactionType>();

  protected readonly own = computed(() => this.reactions().find(({ byActor }) => byActor));
  protected readonly max = Math.max;
}
