import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import {
  type ChatMembersPageDTO,
  type ChatOverviewDTO,
  type ChatWithMembersDTO,
  type MessageDTO,
  type MessagesPageDTO,
} from '../../../src/core-api/chats/chats.dto';
import { type UserDTO } from '../../../src/core-api/users/users.dto';
import { AskedCompany } from '../asked-company.fixture';
import { ada, ben, carla, deniz, emil, formerDriver } from '../users/users.demo';
import { earlyShiftChat, gatesChat, handoverChat } from './chats.demo';

describe('chats', () => {
  let acme: AskedCompany;

  beforeEach(() => {
    vi.useFakeTimers({ now: new Date(2026, 2, 4, 9) });
    acme = new AskedCompany();
  });
  afterEach(() => {
    acme.company.close();
    vi.useRealTimers();
    vi.unstubAllEnvs();
  });

  const create = (author: UserDTO, title: string | null, ...members: UserDTO[]) =>
    acme.ask<ChatWithMembersDTO>(author, 'POST /api/v1/chats', {
      ...(title !== null && { title }),
      private_chat: title === null,
      members: members.map(({ user_id }) => ({ user_id, role: 'MEMBER', deleted: false })),
    }).chat.chat_id;
  const write = (author: UserDTO, chatId: string, body: string, more = {}) =>
    acme.ask<MessageDTO>(author, `POST /api/v1/chats/${chatId}/messages`, {
      body,
      client_content_id: body,
      attachments: [],
      mentions: [],
      device_language: 'de',
      ...more,
    });
  const overview = (user: UserDTO, chatId: string) =>
    acme.ask<ChatOverviewDTO[]>(user, 'GET /api/v1/chats').find(({ chat }) => chat.chat_id === chatId);
  const change = (
    actor: UserDTO,
    chatId: string,
    ...changes: [key: string, user: UserDTO, role?: string][]
  ) =>
    acme.ask(
      actor,
      `PATCH /api/v1/chats/${chatId}/members`,
      changes.map(([key, { user_id }, role]) => ({ key, user_id, role })),
    );

  it('numbers messages without gaps, tells every member, and takes one that comes again for the same', () => {
    const chatId = create(ada, 'Yard', ben, carla);
    acme.ask(ben, `PATCH /api/v1/chats/${chatId}/member-settings/@me`, { archived: true });
    acme.news();

    const first = write(ada, chatId, 'Snow!');
    expect(write(ada, chatId, 'Snow!')).toEqual(first);
    expect(acme.news()).toEqual(
      ['Ada', 'Ben', 'Carla'].map((name) => `${name}: MessageWithShortAuthorDTO CREATE`),
    );
    // Client ids are the authors' own affair.
    expect(write(ben, chatId, 'Snow!').sequence_number).toBe(2);
    expect(overview(carla, chatId)?.unread_count).toBe(2);
    // Whoever writes may not have seen what came before, as after a while without a network.
    expect(overview(ben, chatId)).toMatchObject({ unread_count: 1, settings: { archived: false } });

    acme.news();
    acme.company.clock.forward(1000);
    expect(acme.news()).toContain('Carla: MessageWithShortAuthorDTO UPDATE');
    expect(overview(carla, chatId)?.latest_message?.language).toBe('DE');
    const see = (number: number) =>
      acme.ask(carla, `POST /api/v1/chats/${chatId}/last-seen`, { message_sequence_number: number });
    see(2);
    see(1);
    expect(acme.news()).toEqual(['Carla: LastSeenDTO UPDATE']);
    expect(overview(carla, chatId)?.unread_count).toBe(0);
  });

  it.each([
    [handoverChat, 'count=2', [299, 300], true],
    [handoverChat, 'count=40&before=3', [1, 2], false],
    [gatesChat, 'count=2&after=9', [10, 11], true],
    [gatesChat, 'count=1000&after=9998', [9999, 10000], false],
  ])('pages %s by %s', (chatId, query, numbers, hasMore) => {
    const page = acme.ask<MessagesPageDTO>(ada, `GET /api/v1/chats/${chatId}/messages?${query}`);
    expect(page.messages.map(({ sequence_number: number }) => number)).toEqual(numbers);
    expect(page.cursor).toMatchObject({ before: String(numbers[0]), has_more: hasMore });
  });

  it('leaves a group to its administrators, of whom one stays', () => {
    const chatId = create(ada, 'Yard', ben);
    write(ada, chatId, 'Snow!');
    acme.news();
    change(ada, chatId, ['ADD', carla, 'MEMBER'], ['DELETE', ben]);
    expect(acme.news()).toEqual([
      'Ada: ChatOverviewDTO UPDATE',
      'Ben: ChatOverviewDTO DELETE',
      'Carla: ChatOverviewDTO CREATE',
    ]);
    expect(overview(carla, chatId)).toMatchObject({ unread_count: 0, latest_message: { body: 'Snow!' } });
    expect(() => write(ben, chatId, 'Hello?')).toThrow('403');
    expect(() => acme.ask(carla, `PUT /api/v1/chats/${chatId}`, { title: 'Mine' })).toThrow('403');

    const leave = (user: UserDTO) => acme.ask(user, `DELETE /api/v1/chats/${chatId}/members/@me`);
    expect(() => leave(ada)).toThrow('409');
    expect(() => change(ada, chatId, ['ADD', deniz], ['REPLACE', ada, 'MEMBER'])).toThrow('409');
    change(ada, chatId, ['REPLACE', carla, 'ADMIN']);
    leave(ada);
    const { members } = acme.ask<ChatMembersPageDTO>(
      carla,
      `GET /api/v1/chats/${chatId}/members-v2?count=2&filter=ALL&adminsFirst=true`,
    );
    expect(members.map(({ short_user: user, role }) => [user.first_name, role])).toEqual([
      ['Carla', 'ADMIN'],
      ['Ada', null],
    ]);
  });

  it('keeps one private chat for two people, and none for somebody who cannot answer', () => {
    const chatId = create(carla, null, emil);
    expect(create(emil, null, carla)).toBe(chatId);
    expect(() => create(ada, null, ada)).toThrow('403');
    expect(() => create(ada, null, formerDriver)).toThrow('403');
    acme.company.users.get(emil.user_id).can_interact_with_this_user = false;
    expect(() => create(ada, null, emil)).toThrow('403');
    acme.company.users.get(emil.user_id).deleted = true;
    expect(() => write(carla, chatId, 'Still there?')).toThrow('403');
    expect(overview(carla, chatId)?.members).toContainEqual(
      expect.objectContaining({ user_id: emil.user_id, deleted: true }),
    );
  });

  it('shows a quoted message as it is now, with the names of those it mentions', () => {
    const chatId = create(ada, 'Yard', ben);
    const question = write(ada, chatId, `Snow, @${ben.user_id}!`, {
      mentions: [{ mentioned_user_id: ben.user_id }],
    });
    const messages = `/api/v1/chats/${chatId}/messages`;
    const notification = () =>
      acme.ask(ben, `GET /api/v1/content/notifications/messages/${question.message_id}?chatId=${chatId}`);
    expect(notification()).toMatchObject({ channel_name: 'Yard', body: 'Snow, @Ben Okafor!' });
    write(ben, chatId, 'I see', { quoted_message_id: question.message_id });

    acme.told.length = 0;
    acme.ask(ben, `POST ${messages}/${question.message_id}/reactions/HEART/@me`);
    const heart = (isOwn: boolean) => ({
      reaction_count_dto_list: [{ reaction_type: 'HEART', count: 1, by_viewer: isOwn }],
    });
    expect(acme.told).toMatchObject([
      { to: ada.user_id, entity: heart(false) },
      { to: ben.user_id, entity: heart(true) },
    ]);

    const found = () => acme.company.chats.messages.hits(ben).filter(({ chat_id: id }) => id === chatId);
    expect(found()).toHaveLength(2);
    expect(() => acme.ask(ben, `DELETE ${messages}/${question.message_id}`)).toThrow('403');
    acme.ask(ada, `DELETE ${messages}/${question.message_id}`);
    expect(found()).toMatchObject([{ body: 'I see', chat_title: 'Yard' }]);
    const inPrivate = acme.company.chats.messages.hits(ada).find((hit) => hit.private_chat);
    expect(inPrivate?.chat_title).toBe('Ben Okafor');
    expect(notification).toThrow('404');
    expect(acme.ask(ben, `GET ${messages}?count=2`)).toMatchObject({
      messages: [{ body: '', deleted: true }, {}],
    });
    expect(overview(ada, chatId)?.latest_message).toMatchObject({
      sequence_number: 2,
      quoted_message: {
        body: '',
        deleted: true,
        mentions: [{ mentioned_user_id: ben.user_id, mention_name: '@Ben Okafor', user_is_deleted: false }],
      },
    });
  });

  it('lets colleagues answer when asked to, but not each other nor for who is there', () => {
    vi.stubEnv('DEMO_ANSWERS', '1');
    acme.company.close();
    acme = new AskedCompany();
    const chatId = create(ada, null, ben);
    const before = overview(ada, chatId)?.latest_message?.sequence_number ?? 0;
    write(ada, chatId, 'Anybody there?');
    acme.company.clock.forward(60_000);
    expect(overview(ada, chatId)?.latest_message).toMatchObject({
      author_id: ben.user_id,
      sequence_number: before + 2,
    });

    acme.present.add(ben.user_id);
    write(ada, chatId, 'Ben?');
    acme.company.clock.forward(60_000);
    expect(overview(ada, chatId)?.latest_message).toMatchObject({ body: 'Ben?' });
  });

  it.each([
    ['a title that is too long', () => create(ada, 'x'.repeat(51)), 400],
    ['an empty message', () => write(ada, earlyShiftChat, ''), 400],
    ['a quote from elsewhere', () => write(ada, earlyShiftChat, '?', { quoted_message_id: 'x' }), 404],
    ['a chat of others', () => write(emil, earlyShiftChat, '?'), 403],
    ['an unknown chat', () => write(ada, 'x', '?'), 404],
  ])('refuses %s', (_, request, status) => {
    expect(request).toThrow(String(status));
  });
});
