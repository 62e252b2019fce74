import { type Browser, type Page } from '@playwright/test';
import { type PostCreateDTO, type PostDTO } from '../../src/core-api/groups/posts.dto';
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
  return page.evaluate(
    async ([address, content]) => {
      const token = JSON.parse(localStorage.getItem('token') ?? '""') as string;
      const answer = await fetch(address, {
        method: 'POST',
        headers: { authorization: `Bearer ${token}`, 'content-type': 'application/json' },
        body: content,
      });
      return (await answer.json()) as PostDTO;
    },
    [`/api/v1/groups/${groupId}/posts`, JSON.stringify(body)] as const,
  );
}
