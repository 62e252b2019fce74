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

  /**
   * Where another text has been begun, this one waits until its editor is opened the next time. Ends when the draft can be shown,
   * which may be long before the device has kept it.
   */
  giveBack(clientMessageId: string, identity: DraftIdentity, draft: WrittenDraft): Promise<void> {
    return new Promise((resolve, reject) => {
      const show = async () => {
        const isBack = await this.show(identity, draft);
        resolve();
        return isBack;
      };
      this.refused.giveBack(clientMessageId, show).then(resolve, reject);
    });
  }

  private async show(identity: DraftIdentity, draft: WrittenDraft): Promise<boolean> {
    const begun = await this.drafts.getDraft<WrittenDraft, object>(identity, {});
    if (!isBegun(begun)) {
      await this.drafts.giveBack(identity, draft);
      return true;
    }
    // An earlier page has given it back, and ended before it could say so.
    return deepEqual(begun, draft);
  }
}
