import { inject, Injectable } from '@angular/core';
import { type Group } from '@kavo/model/groups/group';
import { type Observable } from 'rxjs';
import { DeletionService } from '../frame/deletion.service';
import { GroupService } from './group.service';

/** Deletes groups for good, wherever that is offered. */
@Injectable({ providedIn: 'root' })
export class GroupDeletionService {
  private readonly groups = inject(GroupService);
  private readonly deletion = inject(DeletionService);

  /** Asks first. Emits the id of each group that is gone. */
  delete(groups: readonly Pick<Group, 'id' | 'name'>[]): Observable<string> {
    return this.deletion.delete(groups, {
      title: 'ADMIN_DASHBOARD.GROUP.deleteQuestion',
      question: 'ADMIN_DASHBOARD.GROUP.deleteDescription',
      send: (id) => this.groups.deleteGroupById(id),
    });
  }
}
