import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { type ChatOverviewDTO, type MessageDTO } from '@kavo/core-api/chats/chats.dto';
import { type Post } from '@kavo/model/posts/post';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type Group } from '@kavo/model/groups/group';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { provideActivitiesStore } from '@kavo/store/activities/provide-activities-store';
import { ChatFeedFacade } from '@kavo/store/chats/chat-feed.facade';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { GroupsApiActions } from '@kavo/store/groups/groups.actions';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';
import { provideGroupsStore } from '@kavo/store/groups/provide-groups-store';
import { startStore } from '@kavo/store/store.fixture';
import { provideUsersStore } from '@kavo/store/users/provide-users-store';
import { provideTranslations } from '@kavo/translations/provide-translations';
import { firstValueFrom } from 'rxjs';
import { provideBadges } from './provide-badges';

const at = new Date(0).toISOString();
const message: MessageDTO = {
  message_id: 'm',
  chat_id: '',
  author_id: 'ben',
  client_content_id: 'x',
  body: '',
  sequence_number: 9,
  attachments: [],
  created_at: at,
  deleted: false,
  reactions: [],
  mentions: [],
};
const chat = (id: string, unread_count: number): ChatOverviewDTO => ({
  chat: { chat_id: id, title: id, private_chat: false, created_at: at, updated_at: at },
  members: [],
  unread_count,
  latest_message: { ...message, chat_id: id },
});

function start() {
  currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: 'ada' });
  const badge = { set: vi.fn(async () => undefined), clear: vi.fn(async () => undefined) };
  Object.assign(navigator, { setAppBadge: badge.set, clearAppBadge: badge.clear });
  const started = startStore(
    [
      provideRouter([{ path: '**', children: [] }]),
      provideTranslations(),
      provideUsersStore(),
      provideGroupsStore(),
      provideActivitiesStore(),
      provideBadges(),
    ],
    { groupChatEnabled: true },
  );
  const chats = TestBed.inject(ChatsFacade);
  const loadChats = async (...unread: number[]) => {
    chats.requestChats();
    const list = unread.map((count, index) => chat(index ? `${index}` : 'Team', count));
    (await started.request('GET', '/chats')).flush(list);
  };
  return { ...started, badge, loadChats, feed: TestBed.inject(ChatFeedFacade) };
}

describe('what is unread', () => {
  afterEach(() => vi.restoreAllMocks());

  it('stands in the title of the page, with the name of the open chat', async () => {
    const { feed, loadChats, request } = start();
    await loadChats(5, 1, 2, 0);
    (await request('GET', '/manifest.json')).flush({ name: 'Acme' });
    expect(document.title).toBe('(3) Acme');
    await loadChats(0, 0);
    expect(document.title).toBe('Acme');
    feed.open('Team');
    expect(document.title).toBe('Acme | Team');
  });

  it.each([
    [{}, {}],
    [null, { status: 404, statusText: 'Not Found' }],
  ])('leaves the title to a nameless app: %j', async (manifest, answer) => {
    vi.spyOn(console, 'error').mockReturnValue();
    const { loadChats, request } = start();
    await loadChats(1);
    (await request('GET', '/manifest.json')).flush(manifest, answer);
    expect(document.title).toBe(manifest ? 'Kavo' : '(1) Kavo');
  });

  it('is counted on the icon of the installed app, but for news that somebody is reading', async () => {
    vi.spyOn(window, 'matchMedia').mockReturnValue({ matches: true } as MediaQueryList);
    const { store, loadChats, badge } = start();
    const router = TestBed.inject(Router);
    const group = { id: 'g', showPostsInNewsfeed: true, sortIndex: new Date(0) } as Group;
    await firstValueFrom(TestBed.inject(GroupsFacade).getAllGroups());
    store.dispatch(GroupsApiActions.loaded({ groups: [group], asked: {}, newsfeedIsUnread: false }));
    const receivePost = (day: number) =>
      store.dispatch(
        RealTimeActions.postCreated({
          post: { id: `${day}`, groupId: 'g', authorId: 'ben', createdAt: new Date(day) } as Post,
          attachedUsers: { users: [], timestamp: new Date() },
        }),
      );
    await loadChats(7, 1);
    expect(badge.set).toHaveBeenLastCalledWith(2);

    await router.navigateByUrl('/groups/g');
    receivePost(1);
    store.dispatch(RealTimeActions.activitiesUnread({ unread: true }));
    expect(badge.set).toHaveBeenLastCalledWith(4);
    await router.navigateByUrl('/newsfeed');
    receivePost(2);
    expect(badge.set).toHaveBeenLastCalledWith(4);

    // What was read on another device counts here no more.
    store.dispatch(GroupsApiActions.loaded({ groups: [group], asked: {}, newsfeedIsUnread: false }));
    store.dispatch(RealTimeActions.activitiesUnread({ unread: false }));
    expect(badge.set).toHaveBeenLastCalledWith(2);
  });
});
