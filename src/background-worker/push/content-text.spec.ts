import { describeContent } from './content-text';
import { type NotificationContent } from './fetch-content';

describe('describeContent', () => {
  const group = { author_name: 'Ann', channel_name: 'Sales', body: 'Hello' };
  const privateChat = { ...group, channel_type: 'privatechat' };

  beforeEach(() => vi.stubGlobal('navigator', { language: 'en' }));

  it.each<[string, string | undefined, NotificationContent, number, string, string]>([
    ['message', undefined, privateChat, 1, 'Ann', 'Hello'],
    ['message', undefined, privateChat, 3, '3 Messages by Ann', 'Hello'],
    ['message', undefined, group, 1, 'Ann @ Sales', 'Hello'],
    ['message', undefined, group, 2, '2 Messages @ Sales', 'Ann: Hello'],
    ['message', 'quoted', group, 2, 'Response from Ann', 'Ann: Hello'],
    ['message', 'mentioned', privateChat, 1, 'Mention from Ann', 'Hello'],
    ['post', undefined, group, 2, '📣 Post @ Sales:', 'Hello'],
    ['post', undefined, {}, 1, '📣 Post @ Default:', 'New Content!'],
    ['comment', undefined, group, 1, '💬 Comment on "Sales"', 'Ann: Hello'],
    ['comment', undefined, group, 2, '2 💬 Comments on "Sales"', 'Ann: Hello'],
    ['task', undefined, group, 1, '✔️ Task from Ann', 'Hello'],
    ['task', 'edit', group, 1, '✔️ Task from Ann has been edited.', 'Hello'],
    ['task', 'due-time', group, 1, '🔜 Task due', 'Hello'],
    ['task-comment', undefined, group, 1, '💬 Task comment', 'Ann: Hello'],
    ['task-comment', undefined, group, 2, '2 💬 task comments', 'Ann: Hello'],
    ['calendar-event', undefined, group, 1, '🗓️ Appointment from Ann', 'Hello'],
    ['calendar-event', 'edit', group, 1, '🗓️ Appointment has been edited', 'Hello'],
    ['calendar-event', 'delete', group, 1, '🗓️ Appointment has been deleted', 'Hello'],
  ])('%s %s of %o as number %i', (contentType, verbs, content, count, title, body) => {
    expect(describeContent({ contentType, verbs }, content, count)).toEqual({ title, body });
  });

  it.each([
    ['image/png', '📸 Image'],
    ['application/pdf', '📎 File'],
  ])('names an attachment of type %s in place of the text', (mime_type, body) => {
    const content = { ...group, attachments: [{ mime_type }, { mime_type: 'video/mp4' }] };
    expect(describeContent({ contentType: 'message' }, content, 2).body).toBe(body);
  });

  it('cuts a long title and a long text', () => {
    const content = { author_name: 'A'.repeat(20), channel_name: 'B'.repeat(20), body: 'c'.repeat(81) };
    expect(describeContent({ contentType: 'message' }, content, 1)).toEqual({
      title: `${'A'.repeat(20)} @ ${'B'.repeat(17)}...`,
      body: `${'c'.repeat(80)}...`,
    });
  });
});
