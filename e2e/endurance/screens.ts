import { type Page } from '@playwright/test';
import { type MessagesPageDTO } from '../../src/core-api/chats/chats.dto';
import { type CommentsPageDTO } from '../../src/core-api/comment.dto';
import { type PostDTO, type PostsPageDTO } from '../../src/core-api/groups/posts.dto';
import { type ReactionCountDTO } from '../../src/core-api/reaction.dto';
import { ask } from '../support/company';
import { expect } from '../support/tenant';

/** What people write in a run, so that it can be told from all else. */
export const WRITTEN = /(?:Ada|Ben)\d+\./g;

/** Of the news so many posts are compared; further down a window may show none. */
const AT_THE_TOP = 2;

/** The place that a tab shows: the news, a post or a chat. */
export const placeOf = (tab: Page): string => new URL(tab.url()).pathname;

/** What can be read there: a line for each post, comment or message, with what people have made of it. */
export async function shownOn(tab: Page): Promise<string[]> {
  const place = placeOf(tab);
  if (place.startsWith('/messages/')) {
    return readBack(tab, 'kavo-chat kavo-content', 'kavo-chat-message');
  }
  const posts = await tab.locator('kavo-post article').evaluateAll(readPosts);
  return place.startsWith('/groups/')
    ? [...posts, ...(await readBack(tab, 'kavo-commented-page kavo-content', 'kavo-comment'))]
    : posts.slice(0, AT_THE_TOP);
}

/** What the server has for the same place, also as it was written there, the oldest first. */
export async function heldFor(tab: Page): Promise<{ lines: string[]; written: string[] }> {
  const place = placeOf(tab);
  if (place.startsWith('/messages/')) {
    const address = place.replace('/messages/', '/api/v1/chats/');
    const { messages } = await ask<MessagesPageDTO>(tab, `${address}/messages?count=10000`);
    const ofRun = messages.filter(({ body }) => body.match(WRITTEN));
    return { lines: ofRun.map(lineOf), written: ofRun.map(({ body }) => body) };
  }
  if (place.startsWith('/groups/')) {
    const address = `/api/v1${place.replace('/post/', '/posts/')}`;
    const post = await ask<PostDTO>(tab, address);
    const { comments } = await ask<CommentsPageDTO>(tab, `${address}/comments?count=1000`);
    return { lines: [lineOfPost(post), ...comments.map(lineOf)], written: comments.map(({ body }) => body) };
  }
  const { posts } = await ask<PostsPageDTO>(tab, '/api/v1/content/newsfeed?count=1000');
  return {
    lines: posts.slice(0, AT_THE_TOP).map(lineOfPost),
    written: posts.map(({ title }) => title).reverse(),
  };
}

const lineOf = ({ body, reactions }: { body: string; reactions: ReactionCountDTO[] }) =>
  `${body} ${reactions.reduce((sum, { count }) => sum + count, 0)}`;

const lineOfPost = ({ title, reactions, comment_count: count, survey_choice_set: survey }: PostDTO) =>
  [
    lineOf({ body: title, reactions }),
    reactions.some(({ by_viewer: isOwn }) => isOwn),
    count,
    ...(survey?.choices ?? []).flatMap((choice) => [choice.vote_count_in_percent, choice.checked]),
  ].join(' ');

/* These two run in the browser, so they know nothing but what they are given. */

const readTexts = (messages: Element[]) =>
  messages.map((message) => {
    const text = message.querySelector('kavo-body-with-mentions')?.textContent.trim();
    const isPending = message.querySelector('use[href$="#schedule"]');
    return `${text} ${message.querySelector('.total')?.textContent ?? 0}${isPending ? ' pending' : ''}`;
  });

const readPosts = (articles: Element[]) =>
  articles.map((article) => {
    const numberIn = (selector: string) =>
      parseInt(article.querySelector(selector)?.textContent.trim() ?? '') || 0;
    return [
      article.getAttribute('aria-label'),
      numberIn('.likes .total'),
      !!article.querySelector('kavo-post-like-button [aria-pressed=true]'),
      numberIn('kavo-post-footer .label'),
      ...Array.from(article.querySelectorAll('kavo-choice'), (choice) => [
        parseInt(choice.querySelector('.percent')?.textContent ?? ''),
        choice.querySelector('input')?.checked,
      ]).flat(),
    ].join(' ');
  });

/** Long talks are drawn in parts, so they are read from the end back to the first message of the run. */
async function readBack(tab: Page, scroller: string, message: string): Promise<string[]> {
  const area = tab.locator(scroller);
  await area.evaluate((element) => element.scrollTo(0, element.scrollHeight));
  await area.hover();
  const read: string[] = [];
  await expect(async () => {
    const isWhole = await area.evaluate(({ scrollTop }) => scrollTop === 0);
    const shown = await tab.locator(message).evaluateAll(readTexts);
    const known = shown.findIndex((line) => read.includes(line));
    read.unshift(...shown.slice(0, known < 0 ? undefined : known));
    await tab.mouse.wheel(0, -400);
    expect(isWhole || read.findIndex((line) => line.match(WRITTEN)) > 0).toBe(true);
  }).toPass({ intervals: [50], timeout: 60_000 });
  return read.filter((line) => line.match(WRITTEN));
}
