import { inject, Injectable, signal } from '@angular/core';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';

/** Which groups are listed; it stays as it is while the user is elsewhere. */
@Injectable({ providedIn: 'root' })
export class GroupUiStateService {
  readonly hasOpenGroups = !!inject(RuntimeConfigService).openGroupsEnabled;

  /** Choosing the same list again counts, too: it is loaded anew. */
  private readonly chosen = signal<'groupList' | 'openGroups'>('groupList', { equal: () => false });
  readonly uiState = this.chosen.asReadonly();

  setGroupList(): void {
    this.chosen.set('groupList');
  }

  setOpenGroups(): void {
    if (this.hasOpenGroups) {
      this.chosen.set('openGroups');
    }
  }
}
