import { Pipe, type PipeTransform } from '@angular/core';
import { type ActivityType } from '@kavo/model/activities/activity';
import { type IconName } from '@kavo/ui/icon/icon.component';
import { kindOf } from './activity-kinds';

/** The small mark at the picture of whoever did it. */
@Pipe({ name: 'activityIconBadge' })
export class ActivityIconBadgePipe implements PipeTransform {
  transform(activityType: ActivityType | undefined): IconName {
    return kindOf({ activityType })?.icon ?? 'edit';
  }
}
