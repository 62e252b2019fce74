/*
 * Builds the tasks a demo company starts with. Tasks are written down in a short form whose dates
 * are numbers of days relative to today, so the data stays fresh whenever it is built.
 * Hand-written tasks cover the various states, generated ones fill the finished list, and one
 * function turns both into full tasks with a standing for each recipient. Tests count on some of
 * these rows, so adding or changing tasks can alter their numbers.
 */
import { type AttachmentDTO } from '../../../src/core-api/attachment.dto';
import { type RecipientStatusDTO, type TaskInformationDTO } from '../../../src/core-api/tasks/tasks.dto';
import { type UserDTO } from '../../../src/core-api/users/users.dto';
import { type Days, dayOf } from '../days';
import { demoId } from '../demo-id';
import { demoAttachments, demoFiles } from '../files/files.demo';
import { ada, ben, carla, demoUsers, deniz, emil } from '../users/users.demo';
import { type Task } from './task';

/**
 * A plain, readable id, which the tests write into request paths as it is.
 */
export const palletCount = 'task-1';
/**
 * Named here because the demo comments refer to this task as well.
 */
export const fireDrill = demoId('task fire drill');

/**
 * The short form of a task. Days in the past and days ahead are both positive in their own fields:
 * written 3 is three days ago, due 3 is in three days, and due -1 was yesterday.
 */
type DemoTask = {
  /**
   * Without one, the id is made from the title, so two tasks without ids must not share a title.
   */
  id?: string;
  title: string;
  body?: string;
  formattedBody?: TaskInformationDTO['formatted_body'];
  files?: AttachmentDTO[];
  by: UserDTO;
  /** Who stands where. */
  to: Partial<Record<RecipientStatusDTO, UserDTO[]>>;
  /** How many days ago. */
  written: number;
  /**
   * How many days ago it was finished. If missing, the standings that are not new date from the
   * day the task was written.
   */
  finished?: number;
  /** In how many days, and when. */
  due?: number;
  /**
   * Without a time, a task is due at the end of its day.
   */
  dueTime?: string;
  /** In how many days it reaches its recipients. */
  start?: number;
  /**
   * Turns comments off for the task.
   */
  isQuiet?: true;
};

/**
 * Compares the objects themselves, so the author must be the very one from the list of demo users,
 * not a copy.
 */
const others = (author: UserDTO) => demoUsers.filter((user) => user !== author);

/**
 * The status of a whole task is not written here but follows from the standings, the due date and
 * the start. The party decoration is the one row with a start, and a test expects exactly one
 * upcoming task for Ada. The winter gloves are the one task here that Ada has finished, which a
 * test on paging counts too.
 */
const current: DemoTask[] = [
  // What Ada got.
  {
    id: palletCount,
    title: 'Count the pallets',
    body: 'Halls 1 to 3, empty ones too. Broken ones go to the yard and are counted there.',
    by: ben,
    to: { NEW: [ada], OPEN: [deniz] },
    written: 1,
    due: 0,
    dueTime: '18:00',
  },
  {
    title: 'Pick a dish for the party',
    body: 'Goose, nut roast or both?',
    by: carla,
    to: { NEW: [ada, ben], FINISHED: [emil] },
    written: 0,
  },
  {
    title: 'Sign the lease for hall 4',
    formattedBody: [
      { insert: 'Before you sign:', attributes: { bold: true } },
      { insert: '\nthe roof is mended' },
      { insert: '\n', attributes: { list: 'bullet' } },
      { insert: 'the gate is wide enough for the long trucks' },
      { insert: '\n', attributes: { list: 'bullet' } },
      { insert: { image: { id: demoFiles.racks } } },
      { insert: '\n' },
    ],
    files: [demoAttachments.racks, demoAttachments.hallPlan, demoAttachments.handbook],
    body: 'Before you sign:\nthe roof is mended\nthe gate is wide enough for the long trucks\n',
    by: emil,
    to: { OPEN: [ada] },
    written: 6,
    due: -1,
  },
  {
    title:
      'Say a few words to the apprentices who start with us in hall 2 and in the canteen kitchen this week',
    by: carla,
    to: { OPEN: [ada] },
    written: 3,
    due: 1,
    dueTime: '08:30',
    isQuiet: true,
  },
  { title: 'Read the works council’s letter', by: carla, to: { OPEN: [ada, ben, emil] }, written: 12 },
  {
    title: 'Soğuk hava deposunun anahtarını geri ver',
    body: 'Vardiya bitmeden lütfen. Teşekkürler!',
    by: deniz,
    to: { OPEN: [ada, ben] },
    written: 4,
    due: 12,
  },

  // What people keep for themselves.
  { title: 'Water the office plants', by: ada, to: { OPEN: [ada] }, written: 2, due: 0, isQuiet: true },
  { title: 'Order winter gloves', by: ada, to: { FINISHED: [ada] }, written: 8, finished: 2, due: -1 },
  { title: 'Book the ferry', body: 'Two cars, one dog', by: ada, to: { OPEN: [ada] }, written: 9 },
  { title: 'Return the borrowed drill', by: ben, to: { OPEN: [ben] }, written: 5, due: -3 },

  // What Ada gave to others, in every state.
  {
    id: fireDrill,
    title: 'Read the rules for the fire drill',
    body: 'The meeting point is the bicycle shed, not the canteen.',
    by: ada,
    to: { NEW: [deniz], OPEN: [ben], FINISHED: [carla, emil] },
    written: 3,
    due: 5,
  },
  {
    title: 'Hand in the holiday wishes for next year',
    by: ada,
    to: { NEW: others(ada) },
    written: 0,
    due: 20,
  },
  { title: 'Label the shelves in hall 3', by: ada, to: { NEW: [ben], OPEN: [deniz] }, written: 2, due: 8 },
  { title: 'Have the forklifts inspected', by: ada, to: { OPEN: [deniz] }, written: 30, due: -2 },
  { title: 'Choose new safety shoes', by: ada, to: { FINISHED: [ben, deniz] }, written: 15, due: -5 },
  {
    title: 'Decorate hall 1 for the party',
    body: 'Last year’s lanterns are in the cellar.',
    files: [demoAttachments.party],
    by: ada,
    to: { NEW: [carla, emil] },
    written: 1,
    start: 2,
    due: 40,
  },
];

/** What comes round again and again. */
const routine: Pick<DemoTask, 'title' | 'body' | 'by' | 'dueTime'>[] = [
  { title: 'Check the shift report', by: ben },
  { title: 'Count the gloves', body: 'Sizes 8 to 11, in the cupboard by gate 2.', by: carla },
  { title: 'Print the gate plan for Thursday', by: ada },
  { title: 'Move the hand trucks next to the office', by: ben, dueTime: '12:00' },
  {
    title: 'Say hello to the trainees',
    body: 'They start at seven, in the canteen.',
    by: carla,
    dueTime: '07:00',
  },
  { title: 'Swap the batteries of trucks 7 and 9', by: ada },
  {
    title: 'Walk the inspectors through hall 3',
    body: 'They arrive at gate 2. Helmets hang next to the time clock.',
    by: emil,
    dueTime: '10:00',
  },
  { title: 'Refill the first-aid boxes in halls 1 to 4 and in the canteen kitchen', by: deniz },
];

/** What Ada has finished: as many as `DEMO_TASKS` says, enough to be read in pages. */
function finishedTasks(): DemoTask[] {
  // A setting that is no number gives no tasks at all, as Array.from takes a length of NaN for 0.
  const count = Number(process.env['DEMO_TASKS'] ?? 26);
  return Array.from({ length: count }, (_, index) => {
    // The remainder starts the list over when it runs out: with eight jobs, index 9 takes the
    // second again. It is always in range, which the cast tells the compiler.
    const job = routine[index % routine.length] as (typeof routine)[number];
    // Tasks were finished 3, 5, 7 and more days ago, so no two share a day and the order by finish
    // is clear. Index 2 was finished 7 days ago, written 10 days ago and due 5 days ago, so it was
    // done two days early.
    const finished = 2 * index + 3;
    return {
      ...job,
      id: demoId(`finished task ${index}`),
      to: { FINISHED: [ada] },
      written: finished + 3,
      finished,
      due: -finished + (index % 3),
      isQuiet: true,
    };
  });
}

/**
 * Everything is counted from the given days, so that tasks and comments agree on what today is.
 */
export function demoTasks(days: Days): Task[] {
  return [...current, ...finishedTasks()].map((task) => {
    // The id falls back to one made from the title, and missing files become an empty list.
    const {
      id = demoId(`task ${task.title}`),
      title,
      body,
      formattedBody,
      files = [],
      by,
      to,
      written,
      due,
    } = task;
    // Twenty minutes lie between the two times, so that even a task finished on the day it was
    // written has its update after its creation.
    const createdAt = days(-written, '07:30').toISOString();
    const updatedAt = days(-(task.finished ?? written), '07:50').toISOString();
    // Object.entries gives plain string keys, so the cast brings the statuses back.
    const recipients = Object.entries(to) as [RecipientStatusDTO, UserDTO[]][];
    // Due and start are compared with undefined because 0 is a real value and means today. A new
    // standing has not been touched, so its update time is its creation time. Standings are keyed
    // by user id: somebody listed under two statuses would keep only the later one.
    return {
      information: {
        task_id: id,
        title,
        body,
        formatted_body: formattedBody,
        author_id: by.user_id,
        created_at: createdAt,
        attachments: files.map((file, index) => ({ ...file, order_number: index })),
        due_date: due === undefined ? null : `${dayOf(days(due))}T00:00:00`,
        due_time: task.dueTime ?? null,
        start_date: task.start === undefined ? null : days(task.start).toISOString(),
        comments_enabled: !task.isQuiet,
      },
      standings: Object.fromEntries(
        recipients.flatMap(([status, users]) =>
          users.map((user) => [
            user.user_id,
            {
              status,
              created_at: createdAt,
              updated_at: status === 'NEW' ? createdAt : updatedAt,
            },
          ]),
        ),
      ),
    };
  });
}
