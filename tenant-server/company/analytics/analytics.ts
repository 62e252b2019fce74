/*
 * Hands out keys and shows a page of figures to whoever brings one. A key stays in memory and
 * isn't used up, so the same address can be loaded again while this instance lives.
 */
import { randomUUID } from 'node:crypto';
import { type Answer, refuseUnless } from '../../http/answer';
import { escapeText, page } from '../../http/page';
import { type Company } from '../company';

/** How the company uses the app. Who has no key, which administrators get, does not see it. */
export class Analytics {
  private readonly keys = new Set<string>();

  constructor(private readonly company: Company) {}

  newKey(): string {
    const key = randomUUID();
    this.keys.add(key);
    return key;
  }

  page(key: string | null): Answer {
    refuseUnless(key && this.keys.has(key), 403, 'This address is not signed');
    const { groups, posts, users } = this.company;
    const [administrator] = users.present().filter(({ system_role: role }) => role === 'ADMIN');
    // The groups are those listed for the first administrator in `users.present()`; without one
    // the page counts 0 groups.
    const rows = administrator ? groups.all(administrator) : [];
    // Group names go into the markup as text, hence `escapeText`. The script reports the height to
    // the page around the frame whenever it changes.
    return page(
      'How Acme uses the app',
      `<p><b>${users.present().length}</b> people, <b>${rows.length}</b> groups</p>
      ${rows
        .map(
          ({ group_id: id, name }) =>
            `<p>${escapeText(name)}<br /><b>${groups.memberIds(id).length}</b> members, <b>${posts.published(id).length}</b> posts</p>`,
        )
        .join('')}
      <script>
        new ResizeObserver(([{ target }]) => parent.postMessage({ height: target.offsetHeight }, '*')).observe(
          document.querySelector('main'),
        );
      </script>`,
    );
  }
}
