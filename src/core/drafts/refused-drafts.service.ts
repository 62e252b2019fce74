import { inject, Injectable } from '@angular/core';
import { type DraftIdentity } from '../databases/drafts-table';
import { RefusedWrites } from '../pending-writes/refused-writes';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import { DraftsService } from './drafts.service';
import { isBegun, type WrittenDraft } from './written-draft';

/** What the server would not take becomes the draft of the next new thing of its kind. */
@Injectable({ providedIn: 'root' })
export class RefusedDrafts {
  private readonly drafts = inject(DraftsService);
  private readonly refused = inject(RefusedWrites);

  /** Where something else has been begun, it waits for the next time. */
  async giveBack(clientMessageId: string, identity: DraftIdentity, draft: WrittenDraft): Promise<void> {
    await this.refused.giveBack(clientMessageId, async () => {
      const begun = await this.drafts.getDraft<WrittenDraft, object>(identity, {});
      if (!isBegun(begun)) {
        await this.drafts.giveBack(identity, draft);
        return true;
      }
      // A page has ended just after that.
      return deepEqual(begun, draft);
    });
  }
}
