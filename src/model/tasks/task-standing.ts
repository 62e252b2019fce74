import { browserLanguage } from '@kavo/translations/choose-language';
import { type RecipientStatus, type Task } from './task';

type Standing = Pick<Task, 'detailStatus'>;

/** How many recipients of a task stand at one of these. */
export const countRecipients = ({ detailStatus = [] }: Standing, ...standings: RecipientStatus[]): number =>
  detailStatus.reduce(
    (sum, { status, count }) => (status && standings.includes(status) ? sum + count : sum),
    0,
  );

/** How many recipients have finished a task, out of how many: "2 / 5". */
export const writeStanding = (task: Standing): string =>
  [countRecipients(task, 'finished'), countRecipients(task, 'new', 'open', 'finished')]
    .map((count) => count.toLocaleString(browserLanguage()))
    .join(' / ');
