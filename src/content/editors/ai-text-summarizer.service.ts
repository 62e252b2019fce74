/*
 * Asks the assistant for a summary of a text and builds the operations that put it in front of a
 * post. The two steps are separate: the caller subscribes to the request, then passes the result
 * on together with the post's own operations.
 */
import { inject, Injectable } from '@angular/core';
import { AssistantApiService } from '@kavo/core-api/assistant/assistant-api.service';
import { insertOp, type FormattedBody } from '@kavo/model/rich-text/formatted-body';
import { TextService } from '@kavo/translations/text.service';
import { BehaviorSubject, defer, EMPTY, finalize, map, type Observable } from 'rxjs';

export interface SummaryAmendment {
  ops: FormattedBody;
  /** How many characters of the new text are the summary and what introduces it. */
  summaryLength: number;
}

/** Puts a summary in front of a long post. Each editor provides its own. */
@Injectable()
export class AiTextSummarizerService {
  private readonly api = inject(AssistantApiService);
  private readonly texts = inject(TextService);
  private readonly loading = new BehaviorSubject(false);

  readonly loading$: Observable<boolean> = this.loading;

  /**
   * Nothing is sent before someone subscribes, and each subscription sends its own request. Empty
   * text completes without a value and leaves the loading state alone; otherwise it is reset on
   * success, error and unsubscribing alike.
   */
  prompt(text: string | null | undefined): Observable<string> {
    return text
      ? defer(() => {
          this.loading.next(true);
          return this.api.summarize({ text });
        }).pipe(
          map(({ summary }) => summary),
          finalize(() => this.loading.next(false)),
        )
      : EMPTY;
  }

  amendPost(summary: string | null | undefined, ops: FormattedBody): SummaryAmendment {
    if (!summary) {
      return { ops, summaryLength: 0 };
    }
    const prefix = this.texts.get('kavoWeb.ai.summaryTextPrefix');
    const text = summary.trim();
    // The length leaves out the two closing line breaks: a prefix of 8 and a summary of 20
    // characters give 8 + 1 + 20 = 29.
    return {
      ops: [insertOp(prefix, { bold: true }), insertOp('\n'), insertOp(text), insertOp('\n\n'), ...ops],
      summaryLength: prefix.length + 1 + text.length,
    };
  }
}
