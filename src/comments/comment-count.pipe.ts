import { inject, Pipe, type PipeTransform } from '@angular/core';
import { noneOneOrMany } from '@kavo/translations/count-forms';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { TextService } from '@kavo/translations/text.service';

/** "Comment", "1 Comment", "12 Comments": the name of the button that leads to them. */
@Pipe({ name: 'commentCount' })
export class CommentCountPipe implements PipeTransform {
  private readonly texts = inject(TextService);
  private readonly numbers = new L10nNumberPipe();

  transform(count: number | undefined): string {
    const known = Math.max(0, count ?? 0);
    return this.texts.get(`POST.COMMENT_BUTTON.text.${noneOneOrMany(known)}`, {
      commentCount: this.numbers.transform(known),
    });
  }
}
