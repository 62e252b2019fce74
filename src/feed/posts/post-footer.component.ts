import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { type ReactionCount, type ReactionType } from '@kavo/model/reactions';
import { noneOneOrMany } from '@kavo/translations/count-forms';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { TextService } from '@kavo/translations/text.service';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { PostLikeButtonComponent } from './post-like-button.component';

/** What one can do with a post. */
@Component({
  selector: 'kavo-post-footer',
  imports: [IconComponent, PostLikeButtonComponent],
  providers: [L10nNumberPipe],
  template: `
    <kavo-post-like-button
      [interactionsDisabled]="interactionsDisabled()"
      [reactionList]="own()"
      (reactionSelected)="reactionChange.emit($event)"
    />
    <button
      type="button"
      class="btn text num"
      [attr.aria-label]="label()"
      [disabled]="interactionsDisabled()"
      (click)="openComments.emit()"
    >
      <kavo-icon class="s" name="forum" />
      <span class="label" [class.cut]="!inPostRoute()" [class.wide]="!inPostRoute()">{{ label() }}</span>
      @if (!inPostRoute()) {
        <span class="narrow">{{ count() }}</span>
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
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PostFooterComponent {
  readonly commentCount = input(0);
  readonly reactions = input.required<readonly ReactionCount[]>();
  readonly interactionsDisabled = input(false);
  readonly inPostRoute = input(false);

  readonly openComments = output();
  readonly reactionChange = output<ReactionType>();

  private readonly texts = inject(TextService);
  private readonly numbers = inject(L10nNumberPipe);

  protected readonly own = computed(() => this.reactions().find(({ byActor }) => byActor));
  protected readonly count = computed(() => this.numbers.transform(Math.max(0, this.commentCount())));
  protected readonly label = computed(() =>
    this.texts.get(`POST.COMMENT_BUTTON.text.${noneOneOrMany(Math.max(0, this.commentCount()))}`, {
      commentCount: this.count(),
    }),
  );
}
