/*
 * Builds the posts of the demo company as plain data: `stories`, written out one by one, and
 * `raffle`, whose comments are computed. Groups, authors and attachments are the objects of the
 * other demo modules, and the time of each post is a distance in hours, not a date. The small
 * helpers turn text into pieces of rich text, which a story joins into one body. Everything is
 * evaluated once, from top to bottom, when the module loads, so a helper or list must stand above
 * the post that uses it. Nothing is random: the same users give the same posts.
 */
import { type AttachmentDTO } from '../../../src/core-api/attachment.dto';
import { type ReactionTypeCoreApiModel } from '../../../src/core-api/reaction.dto';
import { type FormattedBodyDTO } from '../../../src/core-api/rich-text.dto';
import { type UserDTO } from '../../../src/core-api/users/users.dto';
import { type Group } from '../groups/groups';
import {
  allOfAcme,
  canteen,
  coffeeBreak,
  cycling,
  earlyShift,
  goodsReceiving,
  lostAndFound,
  management,
  summerParty,
  warehouse,
  worksCouncil,
} from '../groups/groups.demo';
import { demoAttachments } from '../files/files.demo';
import { ada, ben, carla, demoUsers, deniz, emil } from '../users/users.demo';

/**
 * Only group, author, time and title are required; whatever a post doesn't have is left out, not
 * set to an empty value. A new field should be optional too, or each entry below needs it. The
 * entries of `stories` are not in order of time: the glove of 9 hours ago stands after the party
 * of 49.4, and the posts still to come stand at the end. Whoever needs the newest first has to
 * sort by `hoursAgo`.
 */
export type DemoPost = {
  /**
   * The whole group, not its id. Posts of the same group point to the same object, so a change
   * made through one post would show in the others as well.
   */
  group: Group;
  /**
   * The whole user, and the type doesn't rule out one who is deleted: the story about wrapping a
   * pallet is by `formerColleague`, which is a deleted user if `demoUsers` has one and otherwise
   * `emil`. Code that reads the posts has to cope with such an author.
   */
  by: UserDTO;
  /** How many hours ago it was published; below zero, in how many it will be. */
  hoursAgo: number;
  /**
   * In whatever language the author writes; no field says which, though there are Turkish, German,
   * Polish, Greek and Chinese titles among others. One begins with a compound of more than fifty
   * letters, so a display can't count on finding a space to break at. The titles here all differ,
   * which is why no post needs a `key`; a second post of the same title does.
   */
  title: string;
  /** Tells posts of the same title apart. */
  key?: string;
  /**
   * A string serves where nothing is formatted; headings, lists and bold text need the array. The
   * two end differently: the last piece of each array here ends with a line break, as the Delta
   * format of rich text expects, while the strings have none. Whoever turns a string into rich
   * text has to add it.
   */
  body?: string | FormattedBodyDTO;
  /**
   * Taken from `demoAttachments`, and some are used twice: `tables` belongs to the vote about the
   * grill and to the thanks for thirty years, `forklift` to the battery swap and to the wrapping
   * of pallets. An attachment therefore doesn't lead back to a single post, and changing it in one
   * place changes it in the other.
   */
  files?: AttachmentDTO[];
  /**
   * Only the titles of the choices; ids and voters don't exist yet at this point. The order is
   * part of the content: "All of it, in this order" makes sense only as long as it comes after the
   * other three.
   */
  survey?: string[];
  /**
   * A length of time in hours, not the hour at which the highlight ends. The three posts that set
   * it use 120, 200 and 300, each more than their own `hoursAgo` of 25.8, 30.7 and 49.4. So even
   * if one counts from the hour of publishing, the first still has 120 - 25.8 = 94.2 hours left.
   * When moving such a post further into the past, keep the number above its `hoursAgo`, or the
   * highlight may be over before anyone sees it.
   */
  highlightedForHours?: number;
  /** Without a text: deleted since. */
  comments?: [by: UserDTO, text: string][];
  /** How most people react. */
  mood?: ReactionTypeCoreApiModel;
};

/**
 * In the Delta format a heading is a property of the line, and a line is represented by the break
 * that ends it. That is why `header` sits on the '\n' and not on the text, where it would not make
 * a heading. Whatever comes before must end with a line break of its own, as "short cuts.\n" does
 * before "What happens"; otherwise its last words would become part of the heading. The result is
 * an array of two pieces, to be spread into the body.
 */
const heading = (text: string): FormattedBodyDTO => [
  { insert: text },
  { insert: '\n', attributes: { header: 1 } },
];
/**
 * One line of a list, with its kind on the line break as in `heading`. Nothing encloses the list
 * as a whole: it is just neighbouring lines of the same kind, and it ends with the first line that
 * has none. No number is stored for 'ordered' either. In the post about 24 December bullets stand
 * between the ordered lines, so whoever displays it has to decide how the counting goes on after
 * them. The text before the first entry must end with a line break, or it becomes part of that
 * entry.
 */
const entry = (kind: 'bullet' | 'ordered', text: string): FormattedBodyDTO => [
  { insert: text },
  { insert: '\n', attributes: { list: kind } },
];
/**
 * Bullets only; a body with ordered lines calls `entry` itself. `flatMap` matters, because each
 * item gives an array of two pieces and a body must be one flat array: the three items 'heavy
 * below', 'labels outside' and 'nothing looks over the edge' become six pieces in the same order.
 * With `map` they would be three nested arrays. No items give an empty array, which adds nothing
 * when spread.
 */
const list = (...items: string[]): FormattedBodyDTO => items.flatMap((item) => entry('bullet', item));
/**
 * Gives a single piece, not an array, so it goes into a body without the three dots that
 * `heading`, `entry` and `list` need. Bold belongs to the characters, so here the attribute is on
 * the text itself. It ends no line: the sentence goes on in the next piece, and spaces and
 * punctuation around the bold words have to be written in the neighbours, as in 'Rows A to F are
 * loaded from the ' before and '. Please keep' after.
 */
const bold = (text: string) => ({ insert: text, attributes: { bold: true } });

/** Somebody who has left since, as soon as there is one. */
const formerColleague = demoUsers.find(({ deleted }) => deleted) ?? emil;

/** What one would like to read. */
export const stories: DemoPost[] = [
  {
    group: warehouse,
    by: ben,
    hoursAgo: 0.4,
    title: 'The new racking in hall 3 is open',
    body: [
      { insert: 'Rows A to F are loaded from the ' },
      bold('left aisle only'),
      {
        insert:
          '. Please keep the yellow lines clear, the inspectors come on Thursday at ten.\n\nEmil walks the early shift through it at six, and everybody who can’t be there gets a tour on Friday. The labels are bigger than before, so nobody needs the ladder to read them any more. If a shelf looks wrong to you, it probably is: tell us before you load it.\n',
      },
    ],
    files: [demoAttachments.racks, demoAttachments.warehouse],
    mood: 'CLAPPING',
    comments: [
      [deniz, 'Finally. My neck says thank you for the labels.'],
      [emil, 'Meeting point is the red fire extinguisher, as always.'],
      [ada, 'It looks even better than on the plan. Well done, all of you.'],
    ],
  },
  {
    group: earlyShift,
    by: deniz,
    hoursAgo: 1.5,
    title: 'Gate 4 stays closed on Thursday',
    body: 'The ground is being resurfaced. Lorries use gate 2 from 05:00, staff park behind the canteen.',
    mood: 'THUMBS_UP',
    comments: [
      [ben, 'Who tells the drivers from Gdańsk? They always arrive at half past four.'],
      [deniz, 'Already did. They bring cake, as an apology for last time.'],
    ],
  },
  {
    group: summerParty,
    by: carla,
    hoursAgo: 5,
    title: 'What do we put on the grill?',
    body: 'The butcher needs our order by Friday. Salads, bread and drinks come from the canteen, so please vote only for what goes on the fire.',
    survey: ['Halloumi and vegetables', 'Sausages from the market hall', 'Fish', 'All of it, in this order'],
    files: [demoAttachments.tables],
    mood: 'HAPPY',
    comments: [
      [ben, 'Halloumi for me, and one grill without any meat, please.'],
      [emil, 'I bring the charcoal. Last year four bags were just enough.'],
      [deniz, 'We set up the tables like last time?'],
      [ben, ''],
      [carla, 'Like last time, but level.'],
    ],
  },
  {
    group: coffeeBreak,
    by: deniz,
    hoursAgo: 7,
    title: 'Cuma günü künefe var!',
    body: 'Annem bu hafta ziyarete geliyor ve bütün vardiya için künefe yapmak istiyor. Saat 10:00’da mutfakta buluşalım. Çay benden.',
    mood: 'HEART',
    comments: [[ada, 'Bunu kaçırmam. Tabak getireyim mi?']],
  },
  {
    group: allOfAcme,
    by: ada,
    hoursAgo: 25.8,
    title: 'Safety week: helmets on from Monday',
    body: [
      ...heading('Why now?'),
      {
        insert:
          'We had no accident in 412 days. That is no luck, that is you. It is also exactly the moment at which people begin to take short cuts.\n',
      },
      ...heading('What happens'),
      ...list(
        'Monday: helmets, boots and vests are checked and exchanged, no questions asked',
        'Tuesday: fire drill, some time between eight and four',
        'Wednesday: first aid for beginners, and for those who believe they aren’t any more',
        'Friday: free breakfast for everybody who found a hazard and reported it',
      ),
      { insert: 'The ten rules are attached. They fit on two pages and on the inside of a locker.\n' },
    ],
    files: [demoAttachments.handbook],
    highlightedForHours: 120,
    mood: 'THUMBS_UP',
    comments: [
      [ben, 'The early shift begins with the vests. Some of them have seen two owners of this company.'],
      [carla, 'First aid has 14 places left. Write to me.'],
    ],
  },
  {
    group: warehouse,
    by: emil,
    hoursAgo: 27.1,
    title: 'Battery swap for trucks 7 and 9',
    body: 'Both are back at the charger by 14:00. Until then please take the two hand trucks next to the office.',
    files: [demoAttachments.forklift],
    comments: [[deniz, 'Number 7 pulls to the left since yesterday. Could you have a look while it stands?']],
  },
  {
    group: warehouse,
    by: ben,
    hoursAgo: 28.4,
    title: '24. December: gates close at noon',
    body: [
      {
        insert:
          '24. December: early shift only\n25. and 26. December: closed\n27. December: stocktaking, everybody in hall 3 at 07:00\n\nWhoever leaves hall 3 last:\n',
      },
      ...entry('ordered', 'All trucks to the charger'),
      ...entry('bullet', 'Number 7 needs the long cable.'),
      ...entry('ordered', 'Heating to 8 degrees'),
      ...entry('bullet', 'Not lower, or the sprinklers freeze.'),
      ...entry('bullet', 'The switch is behind the palm tree.'),
      ...entry('ordered', 'Keys into the box, alarm on'),
      { insert: 'The roster in the photo is the one that counts, not the one in the canteen.\n' },
    ],
    files: [demoAttachments.roster, demoAttachments.safetyRules],
    comments: [
      [deniz, 'I am the last one. I am always the last one.'],
      [emil, 'The ladder is with me.'],
    ],
  },
  {
    group: canteen,
    by: carla,
    hoursAgo: 30.7,
    title: 'Breakfast from 05:30',
    body: 'Breakfast is served from 05:30 to 09:00, so that the early shift gets a warm meal before the first lorry. Lunch stays as it is. The kitchen closes for cleaning between nine and half past ten: whoever comes then gets a mop.',
    highlightedForHours: 200,
    mood: 'HEART',
    comments: [
      [ben, 'Eleven years I have waited for this sentence.'],
      [emil, 'And the coffee?'],
      [carla, 'The coffee never closes.'],
    ],
  },
  {
    group: summerParty,
    by: carla,
    hoursAgo: 49.4,
    title: 'From four o’clock, behind hall 1',
    body: 'Last year we were 243 guests with 31 cakes and not one drop of rain. Who brings a cake this time? Families are welcome, dogs too, and the neighbours have been warned.',
    files: [demoAttachments.party],
    highlightedForHours: 300,
    mood: 'CLAPPING',
    comments: [
      [deniz, 'One baklava, large.'],
      [emil, 'I can do a cake. I can’t promise which one.'],
      [ada, 'I bring lemonade and an umbrella, so that it doesn’t rain.'],
    ],
  },
  {
    group: lostAndFound,
    by: deniz,
    hoursAgo: 9,
    title: 'One left glove, size 10',
    body: 'It lay on truck 4 and smells of oranges.',
    comments: [[emil, 'I have a right one that smells of oranges. This is getting strange.']],
  },
  {
    group: goodsReceiving,
    by: emil,
    hoursAgo: 50.9,
    title: 'Three containers from Valencia arrive early',
    body: 'They are expected on Wednesday at seven instead of Friday. Two of them are cooled and can’t wait in the yard. Row C in the annexe is reserved; please don’t put anything there “just for an hour”.',
    comments: [
      [ben, 'We come with four people at half past six.'],
      [deniz, 'Puedo traducir si hace falta, un poco.'],
    ],
  },
  {
    group: worksCouncil,
    by: emil,
    hoursAgo: 54.7,
    title: 'Neue Regelung für die Schichtplanung',
    body: 'Ab dem nächsten Monat hängt der Schichtplan vier statt zwei Wochen im Voraus aus. Tauschen könnt ihr weiterhin bis zum Vorabend, wenn beide einverstanden sind und die Schichtleitung Bescheid weiß. Wer an einem Feiertag arbeitet, bekommt den Ausgleichstag innerhalb von acht Wochen.',
  },
  {
    group: cycling,
    by: ben,
    hoursAgo: 59.5,
    title: 'The bridge is open again',
    body: 'That saves 2.4 kilometres and one very steep hill. I was here at 05:11 and had the sunrise for myself.',
    mood: 'INSPIRING',
    comments: [[emil, 'The hill will miss you.']],
  },
  {
    group: allOfAcme,
    by: carla,
    hoursAgo: 76.9,
    title: 'Eleven new colleagues, one question',
    body: 'On the first of the month eleven people start in the warehouse, in the office and in the kitchen. Each of them gets somebody who shows them where everything is: the lockers, the good coffee, the door that has to be pulled. Who would like to do that?',
    mood: 'HEART',
    comments: [
      [deniz, 'Me. Somebody did it for me, and I still know where the door is.'],
      [ben, 'Put me down for two.'],
      [emil, 'Yes. Also for the part with the coffee.'],
    ],
  },
  {
    group: earlyShift,
    by: ben,
    hoursAgo: 78.7,
    title: 'Radio, but which?',
    body: 'After the discussion of last week, which I shall not repeat here: we vote. The result counts until the end of the month.',
    survey: ['News', 'Schlager', 'Something without words', 'Silence until seven, then Deniz decides'],
    mood: 'HAPPY',
    comments: [[deniz, 'I accept this responsibility.']],
  },
  {
    group: management,
    by: ada,
    hoursAgo: 77.7,
    title: 'Figures of the third quarter',
    body: '1,204,000 parcels, 3 % more than last year, with 0.4 % returned for a wrong label. The annexe pays for itself eight months earlier than planned. Details on Tuesday; please read the part about energy before.',
    comments: [[carla, 'Good. May I tell the teams about the labels?']],
  },
  {
    group: coffeeBreak,
    by: ada,
    hoursAgo: 99.5,
    title: 'Kitap değişimi',
    body: 'Mutfaktaki raf artık kitap rafı. Bir kitap bırak, bir kitap al. Ben bir polisiye ile başladım; katili söylemek yasak.',
    comments: [[deniz, 'Bahçıvan değil, değil mi?']],
  },
  {
    group: warehouse,
    by: ben,
    hoursAgo: 100.0,
    title: 'Who moved the ladder of hall 2?',
    body: 'It is yellow, four metres long and belongs to the wall next to gate 3. There will be no questions if it is back there by noon.',
    mood: 'HAPPY',
    comments: [
      [emil, 'It is in hall 4. It came with the annexe, I was told.'],
      [ben, 'Ladders don’t come with annexes.'],
      [deniz, 'It is back. It looks rested.'],
    ],
  },
  {
    group: goodsReceiving,
    by: deniz,
    hoursAgo: 121.4,
    title: 'Donaudampfschifffahrtsgesellschaftskapitänsmützenlieferung verspätet sich',
    body: 'Der Lkw steht bei Hannover im Stau. Neue Ankunft gegen 16 Uhr an Tor 2. Und ja, so steht es wirklich auf dem Lieferschein.',
    mood: 'HAPPY',
    comments: [[ada, 'Bitte den Lieferschein aufheben. Der kommt an die Wand.']],
  },
  {
    group: cycling,
    by: emil,
    hoursAgo: 123.1,
    title: 'Oprava kol ve čtvrtek',
    body: 'Ve čtvrtek od 14:00 jsem u stojanu s nářadím. Brzdy, řetěz a světla jsou zdarma, káva také. Prosím, nenoste mi kočárky, ty už neumím.',
    comments: [[ben, 'I have no idea what this says, but there is a bicycle involved. I am in.']],
  },
  {
    group: allOfAcme,
    by: ada,
    hoursAgo: 145.7,
    title: 'Thirty years with us: thank you, Ilse',
    body: 'When Ilse started, the warehouse was one hall with a dog in it. She has counted everything that ever came through gate 1, at first on paper, and she was right more often than the computer. On Friday at three there is cake in the canteen. She said no speeches. There will be one short speech.',
    files: [demoAttachments.tables],
    mood: 'HEART',
    comments: [
      [ben, 'She taught me to count by eye. I am still off by one.'],
      [carla, 'She knows about the speech.'],
      [emil, 'Everything I know about labels, I know from her.'],
      [deniz, 'What was the dog called?'],
      [ada, 'Palette.'],
    ],
  },
  {
    group: lostAndFound,
    by: carla,
    hoursAgo: 151.6,
    title: 'Found: a set of keys with a small wooden giraffe',
    body: 'At the reception. Please name the giraffe.',
    comments: [[ben, 'Gustav. Thank you!']],
  },
  {
    group: warehouse,
    by: formerColleague,
    hoursAgo: 173.1,
    title: 'How to wrap a pallet so that it survives a roundabout',
    body: [
      { insert: 'Three turns at the bottom, ' },
      bold('then once around the pallet itself'),
      { insert: ', and only then upwards. Each turn covers half of the one before. And finally:\n' },
      ...list('heavy below', 'labels outside', 'nothing looks over the edge'),
      { insert: 'It takes forty seconds longer and saves forty minutes with a broom.\n' },
    ],
    files: [demoAttachments.forklift],
    mood: 'INSPIRING',
    comments: [[ben, 'Please print this and hang it up at gate 2.']],
  },
  {
    group: canteen,
    by: carla,
    hoursAgo: 174.9,
    title: 'Which soup comes back?',
    body: 'The kitchen has room for one old favourite a week. The winner is cooked on Wednesdays.',
    survey: ['Lentils with lemon', 'Potatoes and leek', 'Borschtsch', 'Tomatoes, the one with the oranges'],
    comments: [
      [deniz, 'Mercimek! There is only one answer.'],
      [emil, 'Borschtsch, with a spoon that stands by itself.'],
    ],
  },
  {
    group: earlyShift,
    by: deniz,
    hoursAgo: 196.9,
    title: 'Poranna zmiana: klucze do hali 2',
    body: 'Klucze są od dziś w skrzynce obok biura, nie na haku. Kod jest taki sam. Proszę, nie zostawiajcie ich w wózku.',
    comments: [[ben, 'Danke, Deniz. Ich hänge es auch auf Deutsch auf.']],
  },
  {
    group: summerParty,
    by: emil,
    hoursAgo: 195.6,
    title: 'The band is looking for a drummer',
    body: 'We have two guitars, one accordion and more courage than talent. Rehearsals are on Tuesdays at five in the annexe, between the pallets, where the sound is best and the audience patient.',
    mood: 'CLAPPING',
    comments: [
      [ben, 'I can hold a beat on a barrel. Does that count?'],
      [emil, 'You are hired.'],
    ],
  },
  {
    group: allOfAcme,
    by: carla,
    hoursAgo: 218.2,
    title: 'Apprendre le français à midi',
    body: 'Nous commençons un cours de français pour les collègues qui parlent avec Lille et Lyon. Tous les mardis, 45 minutes, dans la salle 204. Vous pouvez manger pendant la leçon, et les fautes sont les bienvenues.',
    mood: 'INSPIRING',
    comments: [[ada, 'Je viens. Il faut bien commencer un jour.']],
  },
  {
    group: warehouse,
    by: ada,
    hoursAgo: 221.9,
    title: 'A visit from the fire brigade',
    body: 'They were early, friendly and very thorough. Result: one door that opens to the wrong side, one extinguisher behind a palm tree, and high praise for the way the early shift left the building. Two minutes and ten seconds!',
    mood: 'CLAPPING',
    comments: [
      [ben, 'Deniz carried the coffee out. Priorities.'],
      [emil, 'The palm tree has been moved.'],
    ],
  },
  {
    group: cycling,
    by: ben,
    hoursAgo: 244.5,
    title: 'Lights, please',
    body: 'It is dark at five and the yard is busy. The shop at the station gives 20 % to everybody who says “Acme” without laughing.',
    comments: [[emil, 'I laughed. I paid the whole price.']],
  },
  {
    group: goodsReceiving,
    by: ben,
    hoursAgo: 247.2,
    title: 'Scanner update on Sunday night',
    body: 'From 22:00 to about 23:30 the scanners only beep. The night shift writes lists by hand, the early shift types them in. Paper and pencils are in the blue box, and yes, somebody has sharpened them.',
    comments: [[deniz, 'It was me.']],
  },
  {
    group: worksCouncil,
    by: emil,
    hoursAgo: 269.3,
    title: 'Sprechstunde jeden Dienstag',
    body: 'Von 13 bis 15 Uhr sind wir im Raum 112 für euch da, ohne Termin und ohne Protokoll. Für die Nachtschicht kommen wir auch um 22 Uhr, wenn ihr vorher kurz anruft.',
  },
  {
    group: lostAndFound,
    by: ben,
    hoursAgo: 267.0,
    title: 'To give away: a piano',
    body: 'It plays. It is on the third floor. There is no lift. Whoever carries it down may keep it, and has my eternal respect.',
    mood: 'HAPPY',
    comments: [
      [emil, 'We do have a forklift.'],
      [deniz, 'No.'],
      [emil, 'And a very long ladder.'],
      [deniz, 'No.'],
    ],
  },
  {
    group: allOfAcme,
    by: ada,
    hoursAgo: 291.8,
    title: 'Раді вітати нових колег',
    body: 'У нас працюють люди з двадцяти трьох країн. Від сьогодні правила безпеки є також українською, а на рецепції завжди хтось допоможе з документами. Дякуємо Олені за переклад!',
    mood: 'HEART',
    comments: [[carla, 'I have printed copies in 14 languages now. If yours is missing, tell me.']],
  },
  {
    group: warehouse,
    by: deniz,
    hoursAgo: 294.2,
    title: 'A hedgehog lives behind gate 5',
    body: 'It has right of way. Please look under the ramp before you lower it. We call it Europalette.',
    mood: 'HEART',
    comments: [
      [emil, 'Does it need anything?'],
      [deniz, 'Peace and quiet. Like all of us before seven.'],
      [ben, 'I put up a sign.'],
    ],
  },
  {
    group: management,
    by: carla,
    hoursAgo: 315.3,
    title: 'Seven open positions',
    body: 'Two drivers, one electrician, three people for the night shift and a cook who isn’t afraid of 400 portions. Whoever recommends somebody who stays gets two days off.',
    comments: [[ada, 'Make it three for the cook.']],
  },
  {
    group: canteen,
    by: carla,
    hoursAgo: 315.5,
    title: 'Γεμιστά, όπως τα κάνει η γιαγιά',
    body: 'Την Πέμπτη μαγειρεύει η Ελένη: ντομάτες και πιπεριές με ρύζι, δυόσμο και πολύ λάδι. Υπάρχουν 120 μερίδες, και η γιαγιά ξέρει πόσες έφαγε ο καθένας.',
    mood: 'HEART',
    comments: [[ben, 'I don’t understand a word and want two portions.']],
  },
  {
    group: earlyShift,
    by: ben,
    hoursAgo: 339.1,
    title: 'Thank you for last night',
    body: 'A burst pipe, 60 pallets in the wrong place and everybody stayed, without being asked, until the last box was dry. I don’t say this often enough: it is a pleasure to work with you. Breakfast is on me, all week.',
    mood: 'HEART',
    comments: [
      [ada, 'From me too. The overtime is booked, and the breakfast goes on the company.'],
      [deniz, 'We would do it again. But not this week, please.'],
    ],
  },
  {
    group: allOfAcme,
    by: ada,
    hoursAgo: 361.0,
    title: '上海的同事下周来访',
    body: '王芳和她的团队星期一到星期四在汉堡。欢迎大家星期二中午一起在食堂吃饭。',
    comments: [[carla, 'The canteen makes dumplings. It has practised.']],
  },
  {
    group: cycling,
    by: emil,
    hoursAgo: 389.6,
    title: '10,000 kilometres',
    body: 'Together, since spring. That is Hamburg to Tokyo, with a break for dumplings. Next stop: back again.',
    mood: 'CLAPPING',
    comments: [[ben, 'My part is the hill. Both ways.']],
  },
  {
    group: allOfAcme,
    by: carla,
    hoursAgo: -20,
    title: 'The canteen tries something new on Fridays',
    body: 'Every Friday another team decides what is cooked. The early shift begins, and has already asked for a very large pan.',
  },
  {
    group: allOfAcme,
    by: ada,
    hoursAgo: -70,
    title: 'A short film about the annexe',
    body: 'Two minutes, no music, one hedgehog. Join us in the canteen at noon, or watch it here afterwards.',
    files: [demoAttachments.warehouse],
  },
  {
    group: warehouse,
    by: ben,
    hoursAgo: -44,
    title: 'Stocktaking on Saturday',
    body: 'We start at seven and finish when the numbers agree. There is soup at noon, and a prize for whoever finds the missing pallet of 2019.',
  },
];

/**
 * Texts for the comments of the raffle. Each has NUMBER exactly once, in capitals: `replace` with
 * a string changes only the first match and respects case, so a second one would stay visible,
 * while the word "Number" in the first text is left alone. Mind how many there are, because the
 * choice below steps through them by five. With exactly five texts that step would lead back to
 * the same one, and seven comments in a row would read alike.
 */
const hopes = [
  'Number NUMBER, please.',
  'NUMBER!',
  'I take NUMBER, like every year.',
  'NUMBER for me, and if Marta bakes the cake, also for my neighbour.',
  'Is NUMBER still free? Then that one.',
  'NUMBER 🍀',
];

/**
 * Those who have left don't take part in the raffle. The order of `demoUsers` is kept, and it
 * decides who writes which comment, so a user added in the middle shifts the authors of many
 * comments, though not the numbers they ask for.
 */
const players = demoUsers.filter(({ deleted }) => !deleted);

/** Has 300 comments; only a longer past has it. */
export const raffle: DemoPost = {
  group: allOfAcme,
  by: carla,
  hoursAgo: 101,
  title: 'Raffle: two days off and a cake',
  body: 'Write a number from 1 to 300. Each one is given away once, and on Friday Ilse draws the winner out of a helmet.',
  mood: 'CLAPPING',
  comments: Array.from({ length: 300 }, (_, index) => {
    // Steps backwards through the six texts, since adding 5 and taking the remainder by 6 is the
    // same as going back by one. The indexes 0 to 6 give the texts 0, 5, 4, 3, 2, 1, 0, and from 7
    // on the second summand makes the same seven come again: 35 + 1 = 36, which is text 0. The
    // remainder is below the length, so as long as `hopes` has entries the empty string is never
    // used. It would matter, because a comment without text stands for a deleted one.
    const hope = hopes[(index * 5 + Math.floor(index / 7)) % hopes.length] ?? '';
    // The players take turns, and after the last the first writes again; `ada` steps in only if
    // there are no players, as the remainder by zero finds nobody. The number keeps the promise of
    // the body that each one is given away once: 77 and 300 have no common divisor, so the 300
    // remainders are all different, and the 1 moves them from 0 to 299 up to 1 to 300. The first
    // comments ask for 1, 78, 155, 232 and 9. A factor such as 75 would repeat itself after four
    // comments. Change 300 here, in the length and in the body together.
    return [players[index % players.length] ?? ada, hope.replace('NUMBER', `${((index * 77) % 300) + 1}`)];
  }),
};
