import { writeFile } from 'node:fs/promises';
import { type Page } from '@playwright/test';
import { expect, type Tenant, test } from '../support/tenant';
import { Chance } from './chance';
import { Person } from './person';
import { heldFor, shownOn, WRITTEN } from './screens';

/** By hand for longer, or the same once more: ENDURANCE_MINUTES=10 ENDURANCE_SEED=7 npm run e2e -- endurance */
const MINUTES = Number(process.env['ENDURANCE_MINUTES'] ?? 1);
const SEED = Number(process.env['ENDURANCE_SEED'] ?? 1);
const QUIET_MINUTE = { timeout: 60_000 };

test(`nothing that people write gets lost, comes twice or in the wrong order (seed ${SEED})`, async ({
  browser,
  tenant,
}, testInfo) => {
  test.setTimeout((2 * MINUTES + 8) * 60_000);
  const titles: string[] = [];
  const arrive = async (name: 'Ada' | 'Ben', seed: number) => {
    const options = { baseURL: tenant.url, locale: 'en-US', serviceWorkers: 'block' } as const;
    const context = await browser.newContext(options);
    context.setDefaultTimeout(40_000);
    const person = new Person(name, context, titles, seed);
    await person.arrive();
    return person;
  };
  const [ada, ben] = await Promise.all([arrive('Ada', SEED), arrive('Ben', SEED + 1)]);
  const people = [ada, ben];
  await ada.publish(ada.tabs[1]!);

  try {
    await tenant.control({ storm: SEED });
    const end = Date.now() + MINUTES * 60_000;
    await Promise.all([ada.live(end), ben.live(end), dropLiveChannel(tenant, end)]);
    await tenant.control({ storm: 'calm' });

    await Promise.all(people.flatMap((person) => person.tabs.map((tab) => compareAll(person, tab))));
    for (const person of people) {
      await compareWritten(person);
    }
  } finally {
    const log = (await (await fetch(`${tenant.url}/control/storm`)).json()) as string[];
    const diary = [...log, ...people.flatMap((person) => person.diary)].sort().join('\n');
    const path = testInfo.outputPath('diary.txt');
    await writeFile(path, diary);
    await testInfo.attach('diary', { path });
  }
});

/** Now and then, for a moment or a while. */
async function dropLiveChannel({ control }: Tenant, end: number): Promise<void> {
  const chance = new Chance(SEED);
  const wait = (longest: number) => new Promise((resolve) => setTimeout(resolve, chance.below(longest)));
  while (Date.now() < end) {
    await wait(15_000);
    await control({ live: 'refuse' }, { live: 'drop' });
    await wait(4000);
    await control({ live: 'accept' });
  }
}

/** A tab shows what the server holds: where it stands, and wherever one goes from there. */
async function compareAll(person: Person, tab: Page): Promise<void> {
  for (const go of [() => Promise.resolve(), ...person.ways]) {
    await go(tab);
    await expect(async () => {
      await person.sendAgain(tab);
      expect(await shownOn(tab)).toEqual((await heldFor(tab)).lines);
    }).toPass(QUIET_MINUTE);
  }
}

/** The server has all that somebody wrote, once and in its order; what it had refused came back and was sent again. */
async function compareWritten(person: Person): Promise<void> {
  const [tab] = person.tabs;
  for (const place of person.written.keys()) {
    await tab!.goto(place);
    await expect(async () => {
      await person.sendAgain(tab!);
      const texts = (await heldFor(tab!)).written.flatMap((text) => text.match(WRITTEN) ?? []);
      expect(texts.filter((text) => text.startsWith(person.name))).toEqual(person.written.get(place));
    }).toPass(QUIET_MINUTE);
  }
}
