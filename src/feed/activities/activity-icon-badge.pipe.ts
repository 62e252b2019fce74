import { Pipe, type PipeTransform } from '@angular/core';
import { type ActivityType } from '@kavo/model/activities/activity';
import { type IconName } from '@kavo/ui/icon/icon.component';

const icons: Partial<Record<ActivityType, IconName>> = {
  post_comment_created: 'forum',
  task_comment_created: 'forum',
  post_liked: 'thumb_up',
  post_comment_deleted: 'delete',
  post_deleted: 'delete',
  task_deleted: 'delete',
  task_comment_deleted: 'delete',
  task_finished: 'check',
  task_recipient_finished: 'check',
  task_recipient_added: 'person_add',
  message_user_mentioned: 'alternate_email',
};

/** The small mark at the picture of whoever did it. */
@Pipe({ name: 'activityIconBadge' })
export class ActivityIconBadgePipe implements PipeTransform {
  transform(type: ActivityType | undefined): IconName {
    return (type && icons[type]) ?? 'edit';
  }
}
