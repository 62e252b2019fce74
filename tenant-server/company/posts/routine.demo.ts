/*
 * Makes up the everyday posts of a demo company for the working days before a given moment. For
 * each day routinePosts takes the two daily kinds and one of those in turn, and routinePost fills
 * in text, writer and replies. Chance plays no part: the number of the working day, counted back
 * from 0, picks every entry from the lists. The same moment, groups and users therefore give the
 * same posts again.
 */
import { type UserDTO } from '../../../src/core-api/users/users.dto';
import { type Group } from '../groups/groups';
import { canteen, cycling, earlyShift, goodsReceiving, lostAndFound, warehouse } from '../groups/groups.demo';
import { demoAttachments } from '../files/files.demo';
import { demoUsers } from '../users/users.demo';
import { type DemoPost } from './stories.demo';

const HOUR = 60 * 60 * 1000;

/** The entry that comes after `index` others. Lists of different lengths so meet in ever new ways. */
const at = <Entry>(list: readonly Entry[], index: number): Entry => list[index % list.length] as Entry;

/**
 * Six soups, seven dishes and five desserts have no common divisor, so a whole menu returns only
 * after 210 working days.
 */
const soups = [
  'Linsensuppe',
  'Kartoffelsuppe mit Lauch',
  'Tomatensuppe',
  'Borschtsch',
  'Kürbissuppe',
  'Hühnerbrühe',
];
const dishes = [
  'Gemüselasagne',
  'Fischfilet mit Dillkartoffeln',
  'Köfte mit Bulgur',
  'Käsespätzle',
  'Kichererbsencurry',
  'Piroggen mit Schmand',
  'Ofenkartoffel mit Kräuterquark',
];
const desserts = ['Apfelkuchen', 'Milchreis', 'Obstsalat', 'Baklava', 'Rote Grütze'];

const remarks = [
  'Nothing left over, the floor is swept.',
  'Two pallets for Lyon wait next to gate 3, their papers are in the office.',
  'Truck 4 needs air, front left.',
  'The printer at desk 2 is out of labels again.',
  'Please mind the wet floor in hall 2.',
  'One box fell, nobody was hurt, the box is fine too.',
  'The driver from Porto left oranges for everybody.',
];
const cargo = ['Ersatzteile', 'Bücher', 'Fahrräder', 'Olivenöl', 'Lampen', 'Farbe', 'Spielzeug', 'Werkzeug'];
const towns = ['Rotterdam', 'Brno', 'Gdańsk', 'Valencia', 'Malmö', 'Lyon', 'İzmir'];
const things = [
  'a green scarf',
  'reading glasses',
  'a lunch box with a name on it that I can’t read',
  'an umbrella, almost new',
  'one earring',
  'a thermos flask, still warm',
  'a very small screwdriver',
];
const places = [
  'in the changing room',
  'next to gate 2',
  'on the stairs to the office',
  'in the canteen',
  'on truck 7',
];
const rides = [
  'Dry, and the wind comes from behind.',
  'Ice on the bridge. Slowly, please.',
  'Rain from three o’clock. Mudguards are an act of friendship.',
  'Road works at the station: take the way along the canal.',
  'Sun! No excuses.',
];

/**
 * The time is local and is spread into setHours as it stands. Replies must not be empty, since one
 * of them is picked by number.
 */
type Kind = {
  group: Group;
  time: [hours: number, minutes: number];
  write: (index: number, weekday: string) => Pick<DemoPost, 'title' | 'body' | 'files'>;
  replies: string[];
};

/** These come every working day. */
const daily: Kind[] = [
  {
    group: canteen,
    time: [9, 30],
    // Day 0 has the first entry of each list. On day 6 the soup is the first again, but with the
    // seventh dish and the second dessert.
    write: (index, weekday) => ({
      title: `Speiseplan für ${weekday}`,
      body: `Heute gibt es ${at(soups, index)}, danach ${at(dishes, index)} und zum Nachtisch ${at(desserts, index)}. Guten Appetit!`,
    }),
    replies: [
      'Ist noch etwas für die Spätschicht übrig?',
      'Bitte das Rezept!',
      'Zweimal Nachtisch für mich.',
    ],
  },
  {
    group: earlyShift,
    time: [14, 5],
    // The factors make the numbers jump from day to day within 310 to 449 pallets and 12 to 22
    // lorries. Day 4 gives 148 % 140 = 8, so 318 pallets, and 20 % 11 = 9, so 21 lorries.
    write: (index) => ({
      title: `Handover: ${310 + ((index * 37) % 140)} pallets out, ${12 + ((index * 5) % 11)} lorries in`,
      body: at(remarks, index),
    }),
    replies: ['Thanks, we take over.', 'Seen. See you tomorrow!', 'I take care of it.'],
  },
];

/** Of these there is one a day, in turn. */
const inTurn: Kind[] = [
  {
    group: goodsReceiving,
    time: [11, 15],
    write: (index) => ({
      title: `${at(cargo, index)} aus ${at(towns, index)}`,
      body: `Der Lkw ist gegen ${12 + (index % 5)} Uhr an Tor ${1 + (index % 6)}. Die Ware kommt in Reihe ${at([...'ABCDEF'], index)}, bitte die Papiere gleich ins Büro bringen.`,
    }),
    replies: ['Wir sind mit zwei Leuten da.', 'Die Reihe ist frei.'],
  },
  {
    group: lostAndFound,
    time: [15, 40],
    write: (index) => ({
      title: `Found: ${at(things, index)}`,
      body: `It was ${at(places, index)}. You find it at the reception.`,
    }),
    replies: ['That is mine, thank you!', 'Not mine, but I know whose it is.'],
  },
  {
    group: cycling,
    time: [5, 50],
    write: (index) => ({ title: 'This morning’s ride', body: at(rides, index) }),
    replies: ['See you at the stand.', 'I take the bus.'],
  },
  {
    group: warehouse,
    time: [7, 20],
    // Day 3 gives hall 4, row D and 1100 + 519 = 1619 boxes, and as 3 is divisible by 3, two more
    // than the computer believes.
    write: (index) => ({
      title: `Hall ${1 + (index % 4)}, row ${at([...'ABCDEF'], index)}: counted`,
      body: `${1100 + ((index * 173) % 900)} boxes, ${index % 3 ? 'and the computer agrees' : 'two more than the computer believes'}.`,
      files: index % 2 ? [demoAttachments.warehouse] : [],
    }),
    replies: ['Quick work!', 'Then only eleven rows are left.'],
  },
];

/** What is posted on every working day, back from yesterday. */
export function routinePosts(now: Date, count: number): DemoPost[] {
  const posts: DemoPost[] = [];
  // A copy, because the loop moves it and the caller’s date must stay as it is.
  const date = new Date(now);
  // The day goes up on working days only, so weekends leave no gap in the turns.
  for (let day = 0; posts.length < count;) {
    date.setDate(date.getDate() - 1);
    // Sunday is 0 and Saturday is 6, the two that leave no remainder.
    if (date.getDay() % 6 !== 0) {
      const weekday = date.toLocaleDateString('de', { weekday: 'long' });
      for (const kind of [...daily, at(inTurn, day)]) {
        // Here setHours moves the date to the time of this kind, still on the same day, and
        // returns it in milliseconds. Seen from ten o’clock, yesterday’s menu of 9:30 is 24.5
        // hours old.
        posts.push(routinePost(kind, day, weekday, (now.getTime() - date.setHours(...kind.time)) / HOUR));
      }
      day += 1;
    }
  }
  // Each day adds three posts, so the last day may go beyond the count: for 4 there are 6, and two
  // are cut off.
  return posts.slice(0, count);
}

function routinePost(
  { group, write, replies }: Kind,
  index: number,
  weekday: string,
  hoursAgo: number,
): DemoPost {
  // Each group needs a demo user who may publish, because picking from an empty list gives
  // undefined as the writer.
  const people = demoUsers.filter(({ user_id: userId }) => group.members.has(userId));
  const writers = people.filter(({ user_id: userId }) => maySpeak(group, userId));
  // Every third day gets one comment. There the index divided by 3 is whole and goes through the
  // replies one by one: day 0 takes the first, day 3 the second. Adding 1 picks the person after
  // the writer where everybody may publish.
  const comments: [UserDTO, string][] = index % 3 ? [] : [[at(people, index + 1), at(replies, index / 3)]];
  return { ...write(index, weekday), group, by: at(writers, index), key: `${index}`, hoursAgo, comments };
}

/**
 * The same rule as in Posts.create. It expects a member: for others the role is undefined, which
 * would pass, so routinePost sorts them out beforehand.
 */
function maySpeak({ members, roles }: Group, userId: string): boolean {
  return roles.member.includes('PUBLISH') || members.get(userId)?.role !== 'MEMBER';
}
