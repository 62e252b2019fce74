import { type BrowserContext, type Locator, type Page } from '@playwright/test';
import { beginPost } from '../support/editors';
import { expect, signIn } from '../support/tenant';
import { Chance } from './chance';
import { placeOf, WRITTEN } from './screens';

const PATIENCE = { timeout: 60_000 };
const colleagues = { Ada: 'Ben Okafor', Ben: 'Ada Byron' };

/** Somebody with two tabs, who does one thing after the other, now here, now there. */
export class Person {
  readonly tabs: Page[] = [];
  /** By place, in the order of writing. What came back and was sent again counts from then on. */
  readonly written = new Map<string, string[]>();
  readonly diary: string[] = [];
  private readonly chance: Chance;
  private count = 0;

  constructor(
    readonly name: keyof typeof colleagues,
    private readonly browser: BrowserContext,
    /** The titles of the posts of the run, the latest last; everybody adds to them. */
    private readonly titles: string[],
    seed: number,
  ) {
    this.chance = new Chance(seed);
  }

  async arrive(): Promise<void> {
    this.tabs.push(await this.browser.newPage(), await this.browser.newPage());
    const [first, second] = this.tabs;
    await signIn(first!, this.name, '/newsfeed');
    await second!.goto('/newsfeed');
    await this.openChat(first!);
  }

  async live(end: number): Promise<void> {
    while (Date.now() < end) {
      const tab = this.chance.oneOf(this.tabs);
      await this.pickOne([
        [3, () => this.reload(tab)],
        [2, () => this.replace(tab)],
        [5, () => this.openChat(tab)],
        [5, () => this.openPost(tab)],
        [85, () => this.takePart(tab)],
      ])();
      await new Promise((resolve) => setTimeout(resolve, this.chance.below(1000)));
    }
  }

  /** Sends again what has come back to the place that a tab shows. */
  async sendAgain(tab: Page): Promise<void> {
    const field = fieldOn(tab);
    if (field && (await field.innerText()).trim()) {
      await this.send(tab, field);
    }
  }

  /* ---------- where one goes ---------- */

  private readonly openNews = async (tab: Page): Promise<void> => {
    this.note(tab, 'opens the news');
    await tab.getByRole('link', { name: 'News' }).click();
    await expect(tab.getByRole('article').first()).toBeVisible();
  };

  private readonly openPost = async (tab: Page): Promise<void> => {
    await this.openNews(tab);
    this.note(tab, `opens ${this.titles.at(-1)}`);
    await this.latestPost(tab).getByRole('heading').click();
    await tab.waitForURL('**/post/*');
    await expect(fieldOn(tab)!).toBeVisible();
  };

  private readonly openChat = async (tab: Page): Promise<void> => {
    this.note(tab, 'opens the chat');
    await tab.getByRole('link', { name: 'Chats' }).click();
    await tab.getByRole('link', { name: colleagues[this.name] }).click();
    await tab.waitForURL('**/messages/*');
    await expect(fieldOn(tab)!).toBeVisible();
  };

  readonly ways = [this.openNews, this.openPost, this.openChat];

  private async reload(tab: Page): Promise<void> {
    this.note(tab, 'reloads');
    await tab.reload();
    await expect(tab.getByRole('main')).toBeVisible();
  }

  private async replace(tab: Page): Promise<void> {
    this.note(tab, 'closes the tab and opens another one');
    await tab.close();
    const other = await this.browser.newPage();
    this.tabs[this.tabs.indexOf(tab)] = other;
    await other.goto('/newsfeed');
    await expect(other.getByRole('article').first()).toBeVisible();
  }

  /* ---------- what one does there ---------- */

  async publish(tab: Page): Promise<void> {
    const title = this.nextText();
    this.note(tab, `publishes ${title}`);
    const { title: field, choices, addSurvey, button } = await beginPost(tab, 'Warehouse North');
    await field.fill(title);
    await addSurvey.click();
    await choices.first().fill('North');
    await choices.nth(1).fill('South');
    await expect(async () => {
      if (await field.isVisible()) {
        await button('Create').click({ timeout: 2000 });
      }
      await expect(field).toBeHidden({ timeout: 5000 });
    }).toPass(PATIENCE);
    this.remember(placeOf(tab), title);
    this.titles.push(title);
  }

  private takePart(tab: Page): Promise<void> {
    const field = fieldOn(tab);
    const answers: Turn[] = [
      [1, () => this.like(tab)],
      [1, () => this.vote(tab)],
    ];
    if (!field) {
      return this.pickOne([...answers, [1, () => this.publish(tab)], [3, () => this.openPost(tab)]])();
    }
    return this.pickOne([
      [8, () => this.write(tab, field)],
      [2, () => this.applaud(tab)],
      ...(placeOf(tab).startsWith('/groups/') ? answers : []),
    ])();
  }

  private async write(tab: Page, field: Locator): Promise<void> {
    await field.press('Control+End');
    await field.pressSequentially(this.nextText());
    await this.send(tab, field);
  }

  private async send(tab: Page, field: Locator): Promise<void> {
    const text = await field.innerText();
    this.remember(placeOf(tab), text);
    this.note(tab, `sends “${text.trim()}”`);
    const written = await field.evaluateHandle((editor) => {
      const before = editor.textContent;
      const watched = { hasLeft: false };
      new MutationObserver(() => (watched.hasLeft ||= editor.textContent !== before)).observe(editor, {
        characterData: true,
        childList: true,
        subtree: true,
      });
      return watched;
    });
    await field.press('Enter');
    // What is refused may come back at once.
    await expect.poll(() => written.evaluate(({ hasLeft }) => hasLeft)).toBe(true);
  }

  private async applaud(tab: Page): Promise<void> {
    const messages = tab.locator('kavo-chat-message, kavo-comment');
    const [text] = (await messages.allInnerTexts()).flatMap((each) => each.match(WRITTEN) ?? []).slice(-1);
    if (text) {
      this.note(tab, `applauds “${text}” or no longer does`);
      const message = messages.filter({ hasText: text }).last();
      const button = (name: string) => message.getByRole('button', { name, exact: true });
      await expect(async () => {
        // What the server refuses goes back to its author.
        if (await message.isHidden()) {
          return;
        }
        await message.hover({ timeout: 1000 });
        await button('React').click({ timeout: 1000 });
        // The list closes when a new message moves this one away.
        await button('Applause').click({ timeout: 1000 });
      }).toPass(PATIENCE);
    }
  }

  private async like(tab: Page): Promise<void> {
    const post = this.postOn(tab);
    this.note(tab, `likes ${await post.getAttribute('aria-label')} or no longer does`);
    await post.locator('kavo-post-like-button > button').click();
  }

  private async vote(tab: Page): Promise<void> {
    const post = this.postOn(tab);
    this.note(tab, `votes in ${await post.getAttribute('aria-label')}`);
    await post.getByRole('checkbox', { checked: false }).first().click();
  }

  /** The one whose page is open, or the latest of the news. */
  private postOn(tab: Page): Locator {
    return placeOf(tab).startsWith('/groups/') ? tab.getByRole('article') : this.latestPost(tab);
  }

  private latestPost(tab: Page): Locator {
    return tab.getByRole('article', { name: this.titles.at(-1)!, exact: true });
  }

  /* ---------- what one remembers ---------- */

  private nextText(): string {
    return `${this.name}${++this.count}.`;
  }

  private remember(place: string, text: string): void {
    const texts: string[] = text.match(WRITTEN) ?? [];
    const others = (this.written.get(place) ?? []).filter((other) => !texts.includes(other));
    this.written.set(place, [...others, ...texts]);
  }

  private note(tab: Page, event: string): void {
    this.diary.push(`${new Date().toISOString()} ${this.name}, tab ${this.tabs.indexOf(tab) + 1}, ${event}`);
  }

  private pickOne(turns: readonly Turn[]): Turn[1] {
    let place = this.chance.below(turns.reduce((sum, [share]) => sum + share, 0));
    return turns.find(([share]) => (place -= share) < 0)![1];
  }
}

/** So many of all turns are this one. */
type Turn = [share: number, act: () => Promise<void>];

/** Where one writes, if there is such a place. */
function fieldOn(tab: Page): Locator | undefined {
  const place = placeOf(tab);
  if (place.startsWith('/messages/')) {
    return tab.getByRole('combobox', { name: 'Write something' });
  }
  return place.startsWith('/groups/') ? tab.getByRole('textbox', { name: 'Comment' }) : undefined;
}
