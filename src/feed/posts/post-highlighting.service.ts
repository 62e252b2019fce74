import { inject, Injectable } from '@angular/core';
import { retryHttp } from '@kavo/core/http/retry-http';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type Post } from '@kavo/model/posts/post';
import { PostsFacade } from '@kavo/store/posts/posts.facade';
import { type TextKey } from '@kavo/translations/text-key';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { filter } from 'rxjs';
import { type HighlightPostUntilDialogData } from './highlight-post-until.component';

/** Puts a post among the highlights of the news, or takes it away from there. */
@Injectable({ providedIn: 'root' })
export class PostHighlightingService {
  private readonly posts = inject(PostsFacade);
  private readonly dialogs = inject(DialogService);
  private readonly snackbars = inject(SnackbarService);

  toggle(post: Post, isHighlighted: boolean): void {
    if (isHighlighted) {
      this.updateHighlightedUntil(post, undefined, 'kavoWeb.posts.postHighlightRemoved');
      return;
    }
    this.dialogs
      .modal<unknown, Date>(
        () => import('./highlight-post-until.component').then((m) => m.HighlightPostUntilComponent),
        { scheduledAt: post.scheduledAt } satisfies HighlightPostUntilDialogData,
      )
      .afterClosed()
      .pipe(filter((end) => end !== undefined))
      .subscribe((end) => this.updateHighlightedUntil(post, end, 'kavoWeb.posts.postHighlightSuccess'));
  }

  private updateHighlightedUntil(post: Post, highlightedUntil: Date | undefined, message: TextKey): void {
    this.posts
      .changePost(post, (newest) => ({ ...newest, highlightedUntil }))
      .pipe(retryHttp({ retryableStatus: [401, 500], retryLimit: 3, startDelay: 500, backOffFactor: 2 }))
      .subscribe({
        next: (updated) => {
          this.posts.editPost(updated);
          this.snackbars.dispatchNeutral(message, { withTranslation: true });
        },
        error: () => this.snackbars.dispatchError('kavoWeb.global.genericError', { withTranslation: true }),
      });
  }
}
