/*
 * Puts the three cards of settings together and connects them to the group service. Data flows
 * down from the selected group, and each event goes back to the service with the id of that group.
 * Who may publish has a save method of its own; everything else goes through saveSettings() with
 * just the changed part. Without a selected group nothing is drawn.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { groupAvatarSrcSet } from '@kavo/model/groups/group.mapper';
import { GroupDetailsAuthorizationComponent } from './group-details-authorization.component';
import { GroupDetailsFeaturesComponent } from './group-details-features.component';
import { GroupDetailsInformationComponent } from './group-details-information.component';
import { GroupService } from './group.service';

/** The settings of the open group; each change is saved at once. */
@Component({
  selector: 'kavo-group-details-configuration',
  imports: [
    GroupDetailsAuthorizationComponent,
    GroupDetailsFeaturesComponent,
    GroupDetailsInformationComponent,
  ],
  template: `
    @if (groups.selectedGroup(); as group) {
      <div class="cards">
        <kavo-group-details-information
          [group]="group"
          [refused]="groups.refusedSettings()"
          (infoChanged)="groups.saveSettings(group.id, $event)"
          (avatarChanged)="groups.saveSettings(group.id, { avatar: toAvatar($event) })"
        />
        <kavo-group-details-authorization
          [memberCanPublish]="group.memberCanPublish"
          (memberCanPublishChanged)="groups.saveMemberCanPublish(group.id, $event)"
        />
        <kavo-group-details-features
          [group]="group"
          (featureChanged)="groups.saveSettings(group.id, $event)"
        />
      </div>
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupDetailsConfigurationComponent {
  protected readonly groups = inject(GroupService);
  /**
   * A template reaches only members of its class. This turns what the picture reports into the
   * form in which a group holds its avatar.
   */
  protected readonly toAvatar = groupAvatarSrcSet;
}
