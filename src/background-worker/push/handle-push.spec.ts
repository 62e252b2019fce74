import { SharedKey } from '@kavo/platform/worker-contract';
import { dispatch, FakeBrowser, ORIGIN, tokenFor } from '../fake-browser';
import { replaceSharedValue } from '../session/shared-records';
import { handlePush } from './handle-push';
import { type PushPayload } from './push-payload';
import { setTracing } from './trace-push';

describe('handlePush', () => {
  const server = vi.fn<(url: string, request: RequestInit) => Promise<Response>>();
  const chat = { contentType: 'message', contentId: 'm1', chatId: 'c1', channelId: 'c1' };
  const token = tokenFor(1000);
  let browser: FakeBrowser;

  beforeEach(async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    server
      .mockReset()
      .mockImplementation(() =>
        Promise.resolve(
          Response.json({ author_name: 'Ann', channel_name: 'Sales', body: 'Hi', parent_id: 'p1' }),
        ),
      );
    browser = new FakeBrowser(server);
    await browser.store({ token });
  });

  const receive = (message: unknown): Promise<void> =>
    dispatch(handlePush, { data: { json: () => message } as PushMessageData });
  const push = (payload: Partial<PushPayload>): Promise<void> => receive({ data: payload });
  const titles = (): string[] => browser.shown.map(({ title }) => title);

  it.each<[Partial<PushPayload>, string]>([
    [chat, 'messages/m1?chatId=c1'],
    [{ contentType: 'post', contentId: 'x', groupId: 'g' }, 'posts/x?groupId=g'],
    [{ contentType: 'comment', contentId: 'x', groupId: 'g' }, 'comments/x?groupId=g'],
    [{ contentType: 'task', contentId: 'x' }, 'tasks/x'],
    [{ contentType: 'task-comment', contentId: 'x', parentId: 't' }, 'tasks/t/comments/x'],
    [{ contentType: 'calendar-event', contentId: 'x', verbs: 'remove-recipient' }, 'calendars/events/x'],
  ])('shows %o with its content', async (payload, path) => {
    await push(payload);
    expect(server).toHaveBeenCalledExactlyOnceWith(
      `${ORIGIN}/api/v1/content/notifications/${path}`,
      expect.objectContaining({ headers: expect.objectContaining({ Authorization: `Bearer ${token}` }) }),
    );
    expect(browser.shown).toHaveLength(1);
  });

  it('counts what comes in one chat, until it is dismissed', async () => {
    await push(chat);
    await push({ ...chat, contentId: 'm2' });
    expect(browser.shown).toMatchObject([
      {
        title: '2 Messages @ Sales',
        tag: 'c1',
        renotify: true,
        data: { contentType: 'message', contentId: 'm2', channelId: 'c1', parentId: 'p1', count: 2 },
      },
    ]);

    browser.shown[0]!.close();
    await push({ ...chat, contentId: 'm3' });
    expect(titles()).toEqual(['Ann @ Sales']);

    await Promise.all([push({ ...chat, contentId: 'm4' }), push({ ...chat, contentId: 'm5' })]);
    expect(titles()).toEqual(['3 Messages @ Sales']);
  });

  it('does not count posts among the comments of their group', async () => {
    await push({ contentType: 'post', contentId: 'p1', groupId: 'g1' });
    await push({ contentType: 'comment', contentId: 'c1', groupId: 'g1' });
    expect(titles()).toEqual(['💬 Comment on "Sales"']);
  });

  it.each<[string, string, string, string]>([
    ['task', 'delete', 'One of your tasks has been deleted.', ''],
    ['task', 'remove-recipient', 'One of your tasks has been deleted.', ''],
    ['task', 'due-date', 'Your tasks for today', 'Check out what there is to do'],
    ['summary', 'add', 'New content available', 'See what you missed'],
  ])('shows a %s with the verb %s without a request', async (contentType, verbs, title, body) => {
    await push({ contentType, verbs, contentId: 'x' });
    expect(browser.shown).toMatchObject([{ title, body, tag: 'x', data: { contentType, contentId: 'x' } }]);
    expect(server).not.toHaveBeenCalled();
  });

  it('shows nothing once nobody is signed in', async () => {
    browser = new FakeBrowser(server);
    await browser.store({});
    await push({ contentType: 'summary', verbs: 'add', contentId: 'x' });
    expect(browser.shown).toEqual([]);
  });

  it.each<[number, string, string | undefined]>([
    [200, 'nobody', undefined],
    [401, 'nobody', undefined],
    [200, 'Ben', tokenFor(1000, { user_id: 'ben' })],
    [403, 'Ben', tokenFor(1000, { user_id: 'ben' })],
  ])('shows nothing that is answered with %i when %s is signed in by then', async (status, _who, next) => {
    server.mockImplementation(async () => {
      await replaceSharedValue(SharedKey.accessToken, next);
      return Response.json({ author_name: 'Ann', channel_name: 'Sales', body: 'Hi' }, { status });
    });
    await push(chat);
    expect(server).toHaveBeenCalledOnce();
    expect(browser.shown).toEqual([]);
  });

  it.each<[string, unknown]>([
    ['no payload', {}],
    ['no content id', { data: { contentType: 'task' } }],
    ['a kind without content', { data: { contentType: 'summary', contentId: 'x', verbs: 'edit' } }],
    ['a post without its group', { data: { contentType: 'post', contentId: 'x' } }],
  ])('shows and fetches nothing for a push with %s', async (_case, message) => {
    await receive(message);
    expect(browser.shown).toEqual([]);
    expect(server).not.toHaveBeenCalled();
  });

  it('shows a repeated push once', async () => {
    const repeated = { ...chat, eventId: 'm1' };
    await Promise.all([push(repeated), push(repeated)]);
    await push(repeated);
    expect(titles()).toEqual(['Ann @ Sales']);

    await push({ ...repeated, verbs: 'mentioned' });
    expect(titles()).toEqual(['Mention from Ann']);
  });

  it.each<[string, DocumentVisibilityState, number]>([
    ['/messages/c1', 'visible', 0],
    ['/messages/c1', 'hidden', 1],
    ['/messages/c1?a=b', 'visible', 1],
    ['/messages/c2', 'visible', 1],
    ['/tasks/actor', 'visible', 1],
  ])('with %s %s shows %i notifications of a chat', async (path, visibilityState, count) => {
    browser.openPage(path, visibilityState);
    await push(chat);
    expect(browser.shown).toHaveLength(count);
  });

  it('says as much as it can when the server does not hand the content out', async () => {
    server.mockImplementation(() => Promise.resolve(Response.json({ body: 'Forbidden' }, { status: 403 })));
    await push(chat);
    await push({ contentType: 'task', contentId: 't1' });
    await push({ contentType: 'calendar-event', contentId: 'e1' });
    expect(browser.shown).toMatchObject([
      { title: '🔔 Notification', body: 'New Message', tag: 'c1', data: { channelId: 'c1', count: 0 } },
      { title: '🔔 Notification', body: '🗓️ New appointment', data: { channelId: null, contentId: 'e1' } },
    ]);
  });

  it('shows no content from leaving for the login until somebody is signed in or has the app open', async () => {
    browser = new FakeBrowser(server);
    await browser.store({ token, is_at_login: true });
    // The login may be on another host, and links to this page.
    browser.openServerPage('/about/privacy');
    await push(chat);
    expect(browser.shown).toMatchObject([{ title: '🔔 Notification', body: 'New Message' }]);
    expect(server).not.toHaveBeenCalled();

    browser.openPage('/home');
    await push({ ...chat, contentId: 'm2' });
    expect(titles()).toEqual(['Ann @ Sales']);
  });

  it('does not announce as new what is gone', async () => {
    server.mockImplementation(() => Promise.resolve(new Response(null, { status: 404 })));
    await push({ contentType: 'calendar-event', verbs: 'delete', contentId: 'e1' });
    expect(browser.shown).toMatchObject([{ title: '🗓️ Appointment has been deleted', body: '' }]);
  });

  it('reports every push while tracing is on', async () => {
    vi.spyOn(console, 'debug').mockReturnValue();
    setTracing(true);
    await push({ contentType: 'other' });
    setTracing(false);
    await push({ contentType: 'other' });
    expect(server).toHaveBeenCalledExactlyOnceWith(
      `${ORIGIN}/api/tracing`,
      expect.objectContaining({ method: 'POST', body: '{"contentType":"other"}' }),
    );
  });
});
