import { type HttpRequest } from '@angular/common/http';
import { type TextKey } from '@kavo/translations/text-key';

/** The first that fits. Before some changes the record is loaded, so that a whole area has a name, too. */
const NAMES: readonly [RegExp, TextKey][] = [
  [/\/join$/, 'kavoWeb.groups.groupInfoJoinOpenGroup'],
  [/\/leave$/, 'kavoWeb.groups.groupInfoLeaveOpenGroup'],
  [/\/groups\/[^/]+\/member-settings/, 'GROUP.mute'],
  [/^DELETE .*\/chats\/[^/]+\/members/, 'CHAT.leave'],
  [/\/members$/, 'GROUP.titleMember'],
  [/\/posts/, 'kavoWeb.users.postsTabTitle'],
  [/\/menu-items/, 'ADMIN_DASHBOARD.MENU_ITEM.name'],
  [/\/groups/, 'GROUP.titleGroupList'],
  [/^PUT .*\/chats/, 'CHAT.titleEditChat'],
  [/\/chats/, 'CHAT.titleChatOverview'],
  [/\/tasks/, 'TASK.headline'],
  [/\/calendars/, 'HOME.MENU.calendar'],
  [/\/quiet-time/, 'ADMIN_DASHBOARD.CONFIGURATION.quietTime'],
  [/\/credentials\/password$/, 'ACCOUNT.password.title'],
  [/\/users\/@me/, 'PROFILE.titleProfile'],
];

/** By which the person who wanted it knows what a request of the API is for. */
export function nameOfChange({ method, url }: HttpRequest<unknown>): TextKey | undefined {
  return NAMES.find(([pattern]) => pattern.test(`${method} ${url}`))?.[1];
}
