import { inject, Injectable } from '@angular/core';
import { type FormattedBody, hasBodyContent } from '@kavo/model/rich-text/formatted-body';
import { type DraftIdentity } from '../databases/drafts-table';
import { RefusedWrites } from '../pending-writes/refused-writes';
import { DraftsService } from './drafts.service';

/** The part of a draft that somebody writes; the rest is set. */
interface WrittenDraft {
  summary?: string;
  body?: string;
  formattedBody?: FormattedBody;
}

/** Whether something has been written, and not only set. */
export const isBegun = ({ summary, body = '', formattedBody }: WrittenDraft): boolean =>
  !!summary || hasBodyContent({ text: body, ops: formattedBody });

/** What the server would not take becomes the draft of the next new thing of its kind. */
@Injectable({ providedIn: 'root' })
export class RefusedDrafts {
  private readonly drafts = inject(DraftsService);
  private readonly refused = inject(RefusedWrites);

  /** Where something else has been begun, it waits for the next time. */
  async giveBack(clientMessageId: string, identity: DraftIdentity, draft: WrittenDraft): Promise<void> {
    await this.refused.giveBack(clientMessageId, async () => {
      const isFree = !isBegun(await this.drafts.getDraft<WrittenDraft, object>(identity, {}));
      if (isFree) {
        this.drafts.saveDraft(identity, draft);
      }
      return isFree;
    });
  }
}
