/*
 * Draws a switch for each feature of a group and reports the one that was switched. The texts come
 * from a fixed list, the states from the group passed in, and both are joined by the name of the
 * feature. Nothing is saved here, so the parent has to store the change and pass in the new group.
 */
import { ChangeDetectionStrategy, Component, inject, input, output } from '@angular/core';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { type Group } from '@kavo/model/groups/group';
import { type TextKey } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { CardComponent } from '../frame/card.component';

/**
 * These are names of fields of a group: Pick<Group, FeatureName> fails to compile if one of them
 * is missing there.
 */
type FeatureName =
  | 'postInteractionFeaturesEnabled'
  | 'showDownloadButtonForPDF'
  | 'showDownloadButtonForMedia'
  | 'showPostsInNewsfeed'
  | 'showGroupMembers'
  | 'allowMembersToLeaveAndJoin';

interface Feature {
  /**
   * Also the id of the title on the page, by which the switch gets its spoken name, so it must not
   * occur twice.
   */
  name: FeatureName;
  title: TextKey;
  description: TextKey;
}

/**
 * The order here is the order on the page. A further feature needs its name in the type above and
 * an entry here.
 */
const features: readonly Feature[] = [
  {
    name: 'postInteractionFeaturesEnabled',
    title: 'ADMIN_DASHBOARD.GROUP.FEATURES.subheader',
    description: 'ADMIN_DASHBOARD.GROUP.FEATURES.description',
  },
  {
    name: 'showDownloadButtonForPDF',
    title: 'ADMIN_DASHBOARD.GROUP.DOWNLOAD_PDF.subheader',
    description: 'ADMIN_DASHBOARD.GROUP.DOWNLOAD_PDF.description',
  },
  {
    name: 'showDownloadButtonForMedia',
    title: 'ADMIN_DASHBOARD.GROUP.DOWNLOAD_MEDIA.subheader',
    description: 'ADMIN_DASHBOARD.GROUP.DOWNLOAD_MEDIA.description',
  },
  {
    name: 'showPostsInNewsfeed',
    title: 'ADMIN_DASHBOARD.GROUP.SHOW_POSTS_IN_NEWSFEED.subheader',
    description: 'ADMIN_DASHBOARD.GROUP.SHOW_POSTS_IN_NEWSFEED.description',
  },
  {
    name: 'showGroupMembers',
    title: 'ADMIN_DASHBOARD.GROUP.SHOW_MEMBER_LIST.subheader',
    description: 'ADMIN_DASHBOARD.GROUP.SHOW_MEMBER_LIST.description',
  },
];

/**
 * Kept out of the list because it is offered only where open groups are enabled.
 */
const openGroup: Feature = {
  name: 'allowMembersToLeaveAndJoin',
  title: 'ADMIN_DASHBOARD.GROUP.ALLOW_USERS_TO_JOIN_AND_LEAVE.subheader',
  description: 'ADMIN_DASHBOARD.GROUP.ALLOW_USERS_TO_JOIN_AND_LEAVE.description',
};

/** What members can do in a group. */
@Component({
  selector: 'kavo-group-details-features',
  imports: [CardComponent, TranslatePipe],
  template: `
    <kavo-card icon="star" title="ADMIN_DASHBOARD.GROUP.FEATURES.title">
      @for (feature of features; track feature.name) {
        <label class="setting">
          <span>
            <b [id]="feature.name">{{ feature.title | translate }}</b>
            <small [id]="feature.name + '-description'">{{ feature.description | translate }}</small>
          </span>
          <input
            type="checkbox"
            role="switch"
            class="switch"
            [checked]="group()[feature.name]"
            [attr.aria-labelledby]="feature.name"
            [attr.aria-describedby]="feature.name + '-description'"
            (change)="toggle(feature.name)"
          />
        </label>
      }
    </kavo-card>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupDetailsFeaturesComponent {
  readonly group = input.required<Pick<Group, FeatureName>>();
  readonly featureChanged = output<Partial<Pick<Group, FeatureName>>>();

  /**
   * Decided once, when the component is created: six switches with open groups, five without. The
   * shared list is copied, not extended, so that it stays the same for the next component.
   */
  protected readonly features = inject(RuntimeConfigService).openGroupsEnabled
    ? [...features, openGroup]
    : features;

  protected toggle(name: FeatureName): void {
    // Holds a single field, so the other features are not written along with it. If
    // showGroupMembers is true in the group, { showGroupMembers: false } is sent. The old value
    // comes from the group, not from the checkbox.
    this.featureChanged.emit({ [name]: !this.group()[name] });
  }
}
