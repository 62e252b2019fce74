import { type Browser, type Page } from '@playwright/test';
import {
  type CalendarEventCreationDTO,
  type CalendarEventDetailsDTO,
} from '../../src/core-api/calendars/calendars.dto';
import { type CreateChatMessageDTO, type MessageDTO } from '../../src/core-api/chats/chats.dto';
import { type PostCreateDTO, type PostDTO } from '../../src/core-api/groups/posts.dto';
import { type MenuItemCreationDTO, type MenuItemDTO } from '../../src/core-api/menu-items/menu-items.dto';
import { type DistributedTaskDTO, type TaskCreationDTO } from '../../src/core-api/tasks/tasks.dto';
import { type Tenant } from './tenant';

/** A second person, in a browser of their own. */
export async function openSecondBrowser(browser: Browser, tenant: Tenant): Promise<Page> {
  const context = await browser.newContext({
    baseURL: tenant.url,
    locale: 'en-US',
    serviceWorkers: 'block',
  });
  return context.newPage();
}

/** Has whoever is signed in on a page publish a post. */
export function publish(page: Page, groupId: string, post: Partial<PostCreateDTO>): Promise<PostDTO> {
  const body: PostCreateDTO = {
    title: '',
    body: '',
    attachments: [],
    client_content_id: crypto.randomUUID(),
    create_survey_choice_set_dto: null,
    ...post,
  };
  return send(page, `/api/v1/groups/${groupId}/posts`, body);
}

/** Has whoever is signed in on a page write into a chat. */
export function write(page: Page, chatId: string, text: string): Promise<MessageDTO> {
  const body: CreateChatMessageDTO = {
    client_content_id: crypto.randomUUID(),
    body: text,
    attachments: [],
    mentions: [],
    device_language: 'en',
  };
  return send(page, `/api/v1/chats/${chatId}/messages`, body);
}

/** Has the administrator who is signed in on a page put an entry into everybody's menu. */
export function addMenuItem(page: Page, item: Partial<MenuItemCreationDTO>): Promise<MenuItemDTO> {
  const body: MenuItemCreationDTO = {
    name: '',
    url: '',
    position: 0,
    display_option: 'SHOW_IN_BROWSER',
    visibility_state_group_members_only: false,
    icon: null,
    text_style: 'WHITE_TEXT_BLACK_GRADIENT',
    ...item,
  };
  return send(page, '/api/v2/menu-items', body);
}

/** Has whoever is signed in on a page give somebody a task. */
export function giveTask(
  page: Page,
  title: string,
  recipientId: string,
  more?: Partial<TaskCreationDTO>,
): Promise<DistributedTaskDTO> {
  const body: TaskCreationDTO = {
    client_content_id: crypto.randomUUID(),
    title,
    attachments: [],
    recipients: [recipientId],
    group_ids: [],
    due_date: null,
    due_time: null,
    comments_enabled: true,
    ...more,
  };
  return send(page, '/api/v1/tasks', body);
}

/** Has whoever is signed in on a page make an appointment. */
export function makeAppointment(
  page: Page,
  ownerId: string,
  title: string,
  slot: CalendarEventCreationDTO['time_slot'],
): Promise<CalendarEventDetailsDTO> {
  const body: CalendarEventCreationDTO = {
    client_content_id: crypto.randomUUID(),
    title,
    formatted_body: null,
    attachments: [],
    participants: [ownerId],
    group_ids: [],
    time_slot: slot,
  };
  return send(page, `/api/v1/calendars/${ownerId}`, body);
}

function send<Answer>(page: Page, address: string, body: object): Promise<Answer> {
  return request(page, address, { method: 'POST', body: JSON.stringify(body) });
}

/** What the server tells whoever is signed in on a page, whatever the page shows. */
export function ask<Answer>(page: Page, address: string): Promise<Answer> {
  return request(page, address, {});
}

/** Sends something in the name of whoever is signed in on a page. */
export function request<Answer>(
  page: Page,
  address: string,
  options: { method?: string; body?: string },
): Promise<Answer> {
  return page.evaluate(
    async ([path, wish]) => {
      const token = JSON.parse(localStorage.getItem('token') ?? '""') as string;
      const headers = { authorization: `Bearer ${token}`, 'content-type': 'application/json' };
      return (await (await fetch(path, { ...wish, headers })).json()) as Answer;
    },
    [address, options] as const,
  );
}
