import { ChangeDetectionStrategy, Component, inject, input, output } from '@angular/core';
import { ItemOptionComponent } from '@kavo/content/editors/item-option.component';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { WriteDatePipe } from '@kavo/translations/write-date.pipe';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { filter } from 'rxjs';
import { type HighlightPostUntilDialogData } from '../highlight-post-until.component';

/** Until when the post that is being written is to be a highlight. */
@Component({
  selector: 'kavo-highlighted-post-button',
  imports: [ItemOptionComponent, TranslatePipe, WriteDatePipe],
  template: `
    <kavo-item-option
      icon="campaign"
      label="kavoWeb.posts.postAsHighlight"
      [isInvalid]="!isValidDate()"
      [canRemove]="!!highlightedUntil() && !disableRemove()"
      (opened)="highlightPost()"
      (removed)="valueChange.emit(null)"
    >
      @if (highlightedUntil(); as end) {
        {{ 'kavoWeb.posts.postHighlightedUntil' | translate }} {{ end | writeDate: 'medium' }}
      } @else {
        {{ 'kavoWeb.posts.postAsHighlight' | translate }}
      }
    </kavo-item-option>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HighlightedPostButtonComponent {
  readonly highlightedUntil = input<Date | null>();
  /** Of the post. */
  readonly scheduledAt = input<Date>();
  readonly isValidDate = input(true);
  readonly disableRemove = input(false);
  readonly valueChange = output<Date | null>();

  private readonly dialogs = inject(DialogService);

  protected highlightPost(): void {
    this.dialogs
      .modal<unknown, Date>(
        () => import('../highlight-post-until.component').then((m) => m.HighlightPostUntilComponent),
        {
          highlightedUntil: this.highlightedUntil() ?? undefined,
          scheduledAt: this.scheduledAt(),
        } satisfies HighlightPostUntilDialogData,
      )
      .afterClosed()
      .pipe(filter((end) => end !== undefined))
      .subscribe((end) => this.valueChange.emit(end));
  }
}
