import { pushText } from '../push-texts/push-text';
import { type PushPayload } from './push-payload';
import { type NotificationText } from './show-notification';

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
