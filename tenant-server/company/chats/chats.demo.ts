/*
 * Describes the demo chats in a short form and turns them into the chats that the company works
 * with. `demoChats` takes the present time and dates each chat backwards from its last line, so
 * the conversations look recent whenever it is called. `messagesOf` gives the lines their numbers,
 * ids and times, and `demoReactions` collects the reactions separately, as they aren't part of a
 * stored message. Both get the ids from `idOf`, which makes the reactions fit the messages.
 */
import { type AttachmentDTO } from '../../../src/core-api/attachment.dto';
import { type LanguageCoreApiModel } from '../../../src/core-api/language.dto';
import { type ReactionTypeCoreApiModel } from '../../../src/core-api/reaction.dto';
import { demoId } from '../demo-id';
import { demoAttachments } from '../files/files.demo';
import { type Chat, type Message, newMember } from './chat';

export const earlyShiftChat = demoId('early shift');
/** 300 messages. */
export const handoverChat = demoId('chat handover');
/** 10,000 messages. */
export const gatesChat = demoId('chat gates');

// The ids of people.
const ada = demoId('ada');
const ben = demoId('ben');
const carla = demoId('carla');
const deniz = demoId('deniz');
const emil = demoId('emil');
const formerDriver = demoId('former driver');
const fatima = demoId('Fatima Haddad');
const giorgos = demoId('Γιώργος Παπαδόπουλος');
const maria = demoId('Мария Соколова');
const liNa = demoId('李娜');
const mohammed = demoId('محمد العلي');
const sabine = demoId('Sabine Krüger');
const maximiliane = demoId('Maximiliane-Charlotte von Hohenstein-Wackerbarth');
const marta = demoId('Marta Kowalska');

const { customsForm, forklift, hallPlan, handbook, racks, stormWarning, tables } = demoAttachments;

/** A mention stands in the text as "@" and the user's id. */
type Line = [author: string, body: string, more?: More];
type More = {
  /**
   * For messages that have to be found under a fixed id. Otherwise `idOf` derives one from the
   * chat and the position.
   */
  id?: string;
  /** English otherwise. */
  language?: LanguageCoreApiModel;
  /** In hours since the line before; otherwise it is a matter of minutes. */
  later?: number;
  attachments?: AttachmentDTO[];
  /** The number of the message that this one quotes. */
  quotes?: number;
  /**
   * The text in the line is a note for the reader of this list: the message gets an empty body.
   */
  isDeleted?: true;
  /**
   * The ids of those who reacted, by the kind of reaction. They end up in `demoReactions`, not in
   * the message.
   */
  reactions?: Partial<Record<ReactionTypeCoreApiModel, string[]>>;
};

type DemoChat = {
  /**
   * `idOf` replaces its last twelve characters with the number of a message, so two chats must
   * already differ before them.
   */
  id: string;
  /** Private chats have none. */
  title?: string;
  /** Of a group, the first one is the administrator. */
  members: string[];
  /** How long ago the last line was written. */
  hoursAgo: number;
  /** How many lines are new to those who haven't written since. */
  unread?: number;
  /**
   * One person at most, and it has to be one of the members to have an effect. The same goes for
   * `archivedBy`.
   */
  mutedBy?: string;
  archivedBy?: string;
  /**
   * The oldest first. The position gives the number of a message, beginning with 1, and may be
   * empty of lines altogether.
   */
  lines: Line[];
};

/**
 * One evening in eleven lines, which the handover chat repeats. Its offset of 8 depends on this
 * length: the last of 300 messages has index 299, and (299 + 8) % 11 is 10, the good night. With
 * another number of lines or messages the offset has to change.
 */
const handoverLines = [
  'Hall 2 is swept. 14 pallets wait for the morning.',
  'Scanner 3 needs a new battery. Again.',
  'Who has the key to the charging room?',
  'On the hook, where it belongs 😇',
  'Rack 17, third level: one box is wet. I moved it down.',
  'Thanks, I will tell quality.',
  'The lorry from Brno comes two hours late, please keep gate 5 free.',
  'Gate 5 is free.',
  'Somebody left a lunch box in the lift. It is green, and it has begun to move.',
  'Mine. Sorry.',
  'All quiet, good night!',
];

/**
 * `quotes` counts the lines of the same chat from 1, so a line that is put in or taken out shifts
 * the numbers behind it. In the early shift, `quotes: 3` means the message of Giorgos, the third
 * line.
 */
const current: DemoChat[] = [
  {
    id: earlyShiftChat,
    title: 'Early shift',
    members: [ben, ada, deniz, fatima, giorgos, maria],
    hoursAgo: 0.2,
    unread: 2,
    lines: [
      [ben, 'Good morning! Six of us today, so everybody gets a hall and nobody gets bored.'],
      [fatima, 'Hall 3 for me please, my shoes are there.', { reactions: { HAPPY: [ben, ada] } }],
      [giorgos, 'Καλημέρα! Θα αργήσω δέκα λεπτά, το τραμ σταμάτησε.', { language: 'EL' }],
      [ben, `No problem @${giorgos}, I open the store for you.`, { quotes: 3 }],
      [
        maria,
        'Доброе утро. Кофе уже готов ☕️',
        { language: 'RU', reactions: { HEART: [ben, deniz, fatima] } },
      ],
      [ben, 'Gate 4 is closed today', { id: 'message-1', later: 1 }],
      [deniz, 'Gate 2 then?', { id: 'message-2', quotes: 6 }],
    ],
  },
  {
    id: demoId('chat ada ben'),
    members: [ada, ben],
    hoursAgo: 1,
    unread: 1,
    lines: [
      [ada, 'Ben, how many pallets are left in hall 1?'],
      [ben, '412, and one that nobody wants to count.'],
      [ada, 'Why not?'],
      [ben, 'See for yourself.', { attachments: [racks] }],
      [ada, 'I see. Please put a fence around it.', { quotes: 4, reactions: { THUMBS_UP: [ben] } }],
      [
        ben,
        'The new roster is in, too. Page 12 is the one that matters.',
        { later: 20, attachments: [handbook] },
      ],
    ],
  },
  {
    id: demoId('chat canteen'),
    title: 'Canteen: wishes, complaints and, on Fridays, fries',
    members: [marta, ada, ben, carla, deniz, emil, maria, sabine],
    hoursAgo: 3,
    unread: 4,
    mutedBy: ada,
    lines: [
      [marta, 'Tomorrow: pierogi, with mushrooms or with potatoes. Who wants which?'],
      [emil, 'Both!', { reactions: { HAPPY: [marta, carla], THUMBS_UP: [ben, deniz, sabine] } }],
      [sabine, 'Für die Fahrer bitte zwölf Portionen zum Mitnehmen.', { language: 'DE' }],
      [marta, 'Geht klar, ab halb zwölf an der Rampe.', { language: 'DE', quotes: 3 }],
      [deniz, 'Yarın oruçluyum, bana akşama bir tabak ayırır mısınız?', { language: 'TR', later: 2 }],
      [
        marta,
        'Of course. It waits in the small fridge, with your name on it.',
        { quotes: 5, reactions: { HEART: [deniz] } },
      ],
      [sabine, 'Nothing stays outside today, not even the menu.', { later: 3, attachments: [stormWarning] }],
      [
        carla,
        'The new tables are here 😍',
        { later: 16, attachments: [tables], reactions: { CLAPPING: [emil, marta] } },
      ],
      [emil, 'And who tried them first?', { isDeleted: true }],
      [emil, 'Beautiful. And there is still a chair for me.'],
    ],
  },
  {
    id: demoId('chat ada maximiliane'),
    members: [maximiliane, ada],
    hoursAgo: 5,
    lines: [
      [
        maximiliane,
        'Dear Ada, a short summary of the customs audit, since you asked for one: of the 48 consignments that were looked at, 46 were in order. The other two concern the batteries for Norway (form 17b was signed in green, which only harbour masters may do) and a crate that was declared as “various”. I have written to both offices, enclosed the photographs, and expect an answer by the end of next week. Until then the crate stays in the yard, behind the blue fence, and nobody should open it. Should anybody ask: it is not ours.\n\nWith kind regards\nMaximiliane-Charlotte',
      ],
      [maximiliane, 'The form in question.', { attachments: [customsForm] }],
      [ada, 'Thank you! What is in the crate?'],
      [maximiliane, 'Various.', { reactions: { HAPPY: [ada] } }],
    ],
  },
  {
    id: demoId('chat ada mohammed'),
    members: [mohammed, ada],
    hoursAgo: 22,
    lines: [
      [
        mohammed,
        'صباح الخير آدا، الرافعة رقم 7 جاهزة بعد الصيانة.',
        { language: 'UNKNOWN', attachments: [forklift] },
      ],
      [ada, 'Great! Does the horn work again?'],
      [mohammed, 'نعم، والآن يسمعها الجميع حتى البوابة 8 📣', { language: 'UNKNOWN', quotes: 2 }],
      [ada, 'شكراً! 👏', { language: 'UNKNOWN', reactions: { THUMBS_UP: [mohammed] } }],
    ],
  },
  {
    id: demoId('chat ada li na'),
    members: [liNa, ada],
    hoursAgo: 27,
    lines: [
      [liNa, '库存清单已经更新，三号仓库少了两箱手套。', { language: 'ZH' }],
      [ada, 'Two boxes of gloves? It is getting cold, I suppose.'],
      [liNa, '找到了！在食堂里 😄', { language: 'ZH' }],
    ],
  },
  {
    id: demoId('chat ada carla'),
    members: [carla, ada],
    hoursAgo: 49,
    lines: [
      [carla, 'Three people applied for the night shift. One of them brought cake.'],
      [ada, 'Invite them all. The cake first.', { reactions: { HAPPY: [carla] } }],
    ],
  },
  {
    id: demoId('chat ada former driver'),
    members: [ada, formerDriver],
    hoursAgo: 24 * 40,
    lines: [
      [formerDriver, 'Today was my last tour. 31 years and not one scratch!'],
      [ada, 'We will miss you. Come to the summer party!', { reactions: { HEART: [formerDriver] } }],
      [formerDriver, 'I will bring the grandchildren.'],
    ],
  },
  {
    id: demoId('chat forklift course'),
    title: '🚜 Staplerschein · Forklift licence · Forklift-ehliyeti',
    members: [deniz, ada, ben, formerDriver, mohammed],
    hoursAgo: 24 * 6,
    archivedBy: ada,
    lines: [
      [formerDriver, 'The course is in hall 4, as always. Bring good shoes.'],
      [deniz, 'Here is the way.', { attachments: [hallPlan] }],
      [ben, 'Everybody passed 🎉', { later: 30, reactions: { CLAPPING: [ada, deniz, mohammed] } }],
    ],
  },
  {
    id: demoId('chat summer party'),
    title: 'Summer party',
    members: [carla, ada, ben, emil, marta],
    hoursAgo: 8,
    lines: [],
  },
  {
    id: demoId('chat ben deniz'),
    members: [ben, deniz],
    hoursAgo: 2,
    unread: 1,
    lines: [
      [deniz, 'Can we swap Thursday?'],
      [ben, 'If you take my Saturday.'],
      [deniz, 'Your Saturday is a wedding. Mine!'],
    ],
  },
  {
    id: handoverChat,
    title: 'Hall 2: handover',
    members: [ben, ada, deniz, fatima, maria],
    hoursAgo: 10,
    lines: Array.from({ length: 300 }, (_, index) => {
      // The last one says good night.
      const line = (index + 8) % handoverLines.length;
      // Five turns of authors against eleven lines, so the same text comes from different people
      // on different evenings. Fatima has two of the five turns.
      const author = [ben, fatima, fatima, deniz, maria][index % 5] ?? ben;
      // The first line of an evening comes 23 hours after the good night. For the others `later`
      // is undefined, which lets the default of a few minutes apply in `messagesOf`.
      return [author, handoverLines[line] ?? '', { later: line === 0 ? 23 : undefined }];
    }),
  },
  {
    id: gatesChat,
    title: 'Gates 1 to 8',
    members: [sabine, ada, ben, deniz, giorgos],
    hoursAgo: 4,
    lines: Array.from({ length: 10_000 }, (_, index) => {
      // Two messages belong to one lorry: indexes 0 and 1 are lorry 1 at gate 1, and 14 and 15 are
      // lorry 8 at gate 8. With index 16 lorry 9 begins at gate 1 again. The 10,000 messages make
      // 5,000 lorries.
      const [lorry, gate] = [Math.floor(index / 2) + 1, (Math.floor(index / 2) % 8) + 1];
      // Even indexes send a lorry to its gate, odd ones report that it has left; Deniz reports for
      // gates 3 and 6, Giorgos for the rest. A pause of 20 hours comes before every fortieth
      // message, which is after 20 lorries. As 40 is even, the pause falls between two lorries and
      // not within one.
      return index % 2 === 0
        ? [sabine, `Lorry ${lorry} goes to gate ${gate}`, { later: index % 40 === 0 ? 20 : undefined }]
        : [gate % 3 ? giorgos : deniz, `Lorry ${lorry} has left, gate ${gate} is free`];
    }),
  },
];

/** What colleagues answer by themselves. */
export const answers = [
  'Sounds good!',
  'On my way. Give me five minutes, ten with coffee.',
  'Let me ask in the warehouse.',
  'Haha, tell that to gate 4 😄',
  'Can we talk about it after lunch?',
  'Done!',
  'Who told you that?',
];

const HOUR = 60 * 60 * 1000;

/** In the form of all ids, the number at the end. */
const idOf = (chat: DemoChat, index: number) =>
  chat.lines[index]?.[2]?.id ?? `${chat.id.slice(0, -12)}${String(index + 1).padStart(12, '0')}`;

/**
 * Builds new chats, members and messages on each call, so what is changed in them doesn't come
 * back here. The lists of attachments are the exception: they are shared with the lines above and
 * have to be replaced, not changed in place.
 */
export function demoChats(now: Date): Chat[] {
  return current.map((chat) => {
    const { id, title, members, lines, hoursAgo, unread = 0, mutedBy, archivedBy } = chat;
    // The time of the last line, or of nothing in particular if the chat is empty.
    const end = now.getTime() - hoursAgo * HOUR;
    const messages = messagesOf(chat, end);
    // A chat begins one hour before its first message. An empty one such as the summer party, with
    // `hoursAgo: 8`, was created nine hours ago.
    const createdAt = new Date((messages[0] ? Date.parse(messages[0].created_at) : end) - HOUR).toISOString();
    // Whoever writes has seen what came before, so the own last line can raise the number. The
    // early shift has 7 lines, 2 of them unread: Ada has seen 5, Ben 6, because he wrote the
    // sixth, and Deniz all 7. For somebody who never wrote, `findLastIndex` gives -1 and the sum
    // is 0.
    const lastSeenBy = (userId: string) =>
      Math.max(lines.length - unread, lines.findLastIndex(([author]) => author === userId) + 1);
    // The title decides on the kind of chat: without one it is private and has no administrator,
    // with one the first member becomes `ADMIN`. The settings stand after `newMember` to replace
    // its defaults.
    return {
      information: {
        chat_id: id,
        title,
        private_chat: !title,
        created_at: createdAt,
        updated_at: createdAt,
      },
      members: Object.fromEntries(
        members.map((userId, index) => [
          userId,
          {
            ...newMember(title && index === 0 ? 'ADMIN' : 'MEMBER', lastSeenBy(userId)),
            settings: { muted: mutedBy === userId, archived: archivedBy === userId },
          },
        ]),
      ),
      messages,
    };
  });
}

/**
 * Needs two passes: the times are known from the end only, while the messages are made in their
 * order from the beginning.
 */
function messagesOf(chat: DemoChat, end: number): Message[] {
  let time = end;
  const times = chat.lines.map(() => 0);
  for (let index = times.length - 1; index >= 0; index--) {
    // Without `later` the gap is 1 to 7 minutes, taken from the length of the text, so it varies
    // but is the same at each start. "Why not?" has 8 characters, which gives 1 + 8 % 7 = 2
    // minutes.
    const [, body, { later = (1 + (body.length % 7)) / 60 } = {}] = chat.lines[index] as Line;
    // Set before the gap is subtracted, because `later` is the time between the line before and
    // this one. In the chat of Ada and Ben the last line was written 1 hour ago and has a gap of
    // 20, so the line before it is 21 hours old. The gap of the first line has no effect.
    times[index] = time;
    time -= later * HOUR;
  }
  return chat.lines.map(([author, body, more = {}], index) => {
    // The third message gets an id that ends in 000000000003, unless its line names one. A quote
    // takes the same way with its number less 1, so it also reaches messages with a fixed id.
    // Mentions are found in the text as "@" with 36 characters of an id behind it; an "@" before a
    // plain name isn't one.
    const id = idOf(chat, index);
    return {
      message_id: id,
      client_content_id: `sent ${id}`,
      chat_id: chat.id,
      author_id: author,
      body: more.isDeleted ? '' : body,
      sequence_number: index + 1,
      attachments: more.attachments ?? [],
      created_at: new Date(times[index] ?? end).toISOString(),
      deleted: !!more.isDeleted,
      language: more.language ?? 'EN',
      mentionedUserIds: body.match(/(?<=@)[\da-f-]{36}/g) ?? [],
      quotedMessageId: more.quotes === undefined ? undefined : idOf(chat, more.quotes - 1),
    };
  });
}

/** The message, who reacted to it, and how. */
export const demoReactions = current.flatMap((chat) =>
  chat.lines.flatMap(([, , { reactions = {} } = {}], index) =>
    (Object.entries(reactions) as [ReactionTypeCoreApiModel, string[]][]).flatMap(([type, userIds]) =>
      userIds.map((userId): [string, string, ReactionTypeCoreApiModel] => [idOf(chat, index), userId, type]),
    ),
  ),
);
