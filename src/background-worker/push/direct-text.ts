import { pushText } from '../push-texts/push-text';
import { type PushPayload } from './push-payload';
import { type NotificationText } from './show-notification';

/** The title of a push that tells what happened, not to what; absent where the title names something. */
export function titleWithoutContent({
  contentType,
  verbs,
}: Pick<PushPayload, 'contentType' | 'verbs'>): string | undefined {
  switch (`${contentType} ${verbs}`) {
    case 'task due-time':
      return pushText('task.duetime.title');
    case 'calendar-event edit':
      return pushText('calendar.edited.title');
    case 'calendar-event delete':
      return pushText('calendar.deleted.title');
    default:
      return undefined;
  }
}

/** The text of a push that says it all by itself; absent when its content is needed. */
export function describeDirectly({
  contentType,
  verbs,
}: Pick<PushPayload, 'contentType' | 'verbs'>): NotificationText | undefined {
  switch (`${contentType} ${verbs}`) {
    case 'task delete':
    case 'task remove-recipient':
      return { title: pushText('task.deleted.title'), body: '' };
    case 'task due-date':
      return { title: pushText('task.duedate.title'), body: pushText('task.duedate.body') };
    case 'summary add':
      return { title: pushText('summary.title'), body: pushText('summary.body') };
    default:
      return undefined;
  }
}
