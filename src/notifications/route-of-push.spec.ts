import { routeOfPush, type NativePushData } from './route-of-push';

it.each<[NativePushData, string]>([
  [{ notificationType: 'message', channelId: 'c' }, '/messages/c'],
  [{ notificationType: 'post', channelId: 'g', contentId: 'p' }, '/groups/g/post/p'],
  [{ notificationType: 'post', contentId: 'p' }, '/groups'],
  [{ notificationType: 'comment', channelId: 'g', parentId: 'p' }, '/groups/g/post/p/comments'],
  [{ notificationType: 'comment', channelId: 'g' }, '/groups/g'],
  [{ notificationType: 'calendar-event', contentId: 'e', verbs: 'delete' }, '/calendar'],
  [{ notificationType: 'task-comment', channelId: 't' }, '/tasks/shared/t'],
  [{ notificationType: 'summary' }, '/newsfeed'],
])('a tap on %o opens %s', (data, route) => {
  expect(routeOfPush(data)).toBe(route);
});
