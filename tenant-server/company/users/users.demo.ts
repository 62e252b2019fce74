/*
 * Defines the people of the demo company: a few accounts written out in full, a larger staff
 * listed as short rows by team, and two who have left. The rows are expanded into full users
 * through `person`, which also serves the accounts and fills in what they share. Ids and picture
 * ids are derived from names by `demoId`, so other demo data can refer to somebody without
 * importing them. Looks are kept beside the users and joined to them by picture id at the end.
 */
import { type UserDTO, type UserProfileDTO } from '../../../src/core-api/users/users.dto';
import { plainLetters } from '../../../src/platform/text/plain-letters';
import { demoId } from '../demo-id';
import { type Look } from './portrait.demo';

/**
 * Only the first three entries are required. Without a look somebody has no profile picture, and
 * to give `more` without one, `undefined` has to stand in its place.
 */
type Row = [firstName: string, lastName: string | null, job: string, look?: Look, more?: Partial<UserDTO>];

/**
 * A fixed moment, used as `last_modified` of everybody here, those who have left included.
 */
const START = '2025-01-06T08:00:00.000Z';

/**
 * Called once for the profile and again for `demoPortraits`. Both have to arrive at the same id,
 * or a profile would point to a picture that isn't there.
 */
const pictureOf = (userId: string) => demoId(`portrait of ${userId}`);

export function person(
  userId: string,
  firstName: string,
  lastName: string | null,
  profile: UserProfileDTO,
  more?: Partial<UserDTO>,
): UserDTO {
  // `more` is spread last and so wins over every default, even with an explicit `undefined`, which
  // is how one of the packers ends up without an email. If no part of the name can be used for the
  // address, it becomes `staff-` and the first four characters of the id.
  return {
    user_id: userId,
    first_name: firstName,
    last_name: lastName,
    email: `${mailName(`${firstName} ${lastName ?? ''}`) || `staff-${userId.slice(0, 4)}`}@acme.example`,
    system_role: 'USER',
    user_profile: profile,
    last_modified: START,
    can_interact_with_this_user: true,
    login_status: 'ALREADY_LOGGED_IN',
    ...more,
  };
}

function mailName(name: string): string {
  // Joins the runs of letters from a to z with dots: "ada byron" gives "ada.byron". Without such a
  // run `match` returns null, and the empty result makes `person` take its fallback.
  return (
    plainLetters(name)
      .match(/[a-z]+/g)
      ?.join('.') ?? ''
  );
}

/**
 * The only one of the written-out accounts with the role ADMIN; the others keep the default USER.
 */
export const ada = person(
  demoId('ada'),
  'Ada',
  'Byron',
  {
    department: 'Management',
    job_title: 'Managing director',
    location: 'Hamburg',
    phone_number: '+49 40 5550101',
    mobile_number: '+49 151 5550101',
    about_me_text: 'Numbers first, then everything else.',
    profile_picture: pictureOf(demoId('ada')),
  },
  { system_role: 'ADMIN' },
);

export const ben = person(demoId('ben'), 'Ben', 'Okafor', {
  department: 'Warehouse',
  job_title: 'Shift leader',
  location: 'Leipzig',
  phone_number: '+49 341 5550102',
  about_me_text: 'Early shift, strong coffee. Ask me about gate 4, jollof rice or your roster.',
  profile_picture: pictureOf(demoId('ben')),
});

export const carla = person(demoId('carla'), 'Carla', 'Jensen', {
  department: 'Human resources',
  job_title: 'Recruiter',
  location: 'Hamburg',
  profile_picture: pictureOf(demoId('carla')),
});

export const deniz = person(demoId('deniz'), 'Deniz', 'Öztürk', {
  department: 'Warehouse',
  job_title: 'Forklift driver',
  location: 'Leipzig',
  profile_picture: pictureOf(demoId('deniz')),
});

/**
 * Has neither a picture nor an entry in `accountLooks`, so the demo also covers an account without
 * a portrait.
 */
export const emil = person(demoId('emil'), 'Emil', 'Novák', { department: 'Sales' });

/**
 * Whoever is listed here needs a `profile_picture` from `pictureOf` in their own definition above,
 * since nothing here adds it.
 */
const accountLooks: [UserDTO, Look][] = [
  [ada, 'brown bun'],
  [ben, 'dark short beard'],
  [carla, 'blond bob glasses'],
  [deniz, 'black cap'],
];

/**
 * Shared by several rows, and spread where it is combined with other changes, so the object itself
 * stays as it is.
 */
const neverSignedIn: Partial<UserDTO> = { login_status: 'NEVER_LOGGED_IN' };

/** Their ids are `demoId` of their whole names: `demoId('Fatima Haddad')`. */
const teams: [department: string, location: string, people: Row[]][] = [
  [
    'Halle 3',
    'Leipzig',
    [
      ['Fatima', 'Haddad', 'Picker', 'black scarf'],
      ['Γιώργος', 'Παπαδόπουλος', 'Store keeper', 'black short beard'],
      ['Мария', 'Соколова', 'Packer', 'blond long'],
    ],
  ],
  [
    'Warehouse',
    'Leipzig',
    [
      ['李娜', null, 'Inventory planner', 'black bob'],
      ['محمد', 'العلي', 'Forklift driver', 'black short'],
      ['Grace', 'Mwangi', 'Quality inspector', 'dark curls'],
      ['Tomasz', 'Wiśniewski', 'Forklift driver', 'brown cap'],
      ['Aylin', 'Kaya', 'Picker', 'brown long'],
      ['Kwame', 'Asante', 'Night shift leader', 'dark bald beard'],
      ['Thị Minh Khai', 'Nguyễn', 'Picker', 'black bun'],
      ['Jonas', 'Lindqvist', 'Trainee', 'blond short', neverSignedIn],
      ['Pavel', 'Dvořák', 'Returns', 'ginger short beard'],
      ['Lucía', 'Fernández de la Vega y Montenegro', 'Stock analyst', 'brown curls glasses'],
      ['Bo', 'Li', 'Packer'],
      ['Sunny 🌻', 'Abiodun', 'Packer and first-aider', 'dark bun'],
      ['Hannes', 'Vogel', 'Workshop mechanic', 'grey short glasses'],
      ['Samira', 'Rahimi', 'Late shift leader', 'black long'],
      ['Ivo', 'Horvat', 'Packer', undefined, { ...neverSignedIn, email: undefined }],
    ],
  ],
  [
    'Transport',
    'Leipzig',
    [
      ['Sabine', 'Krüger', 'Dispatcher', 'ginger bob'],
      ['Олександр', 'Петренко', 'Lorry driver', 'brown short'],
      ['Mehmet', 'Aydin', 'Lorry driver', 'black short glasses'],
      ['Janine', 'Dubois', 'Dispatcher', 'brown bun glasses'],
      ['Ryszard', 'Zając', 'Lorry driver', 'grey bald'],
      ['Nils', 'Bergmann', 'Courier', 'blond cap', neverSignedIn],
      [
        'Maximiliane-Charlotte',
        'von Hohenstein-Wackerbarth',
        'Senior coordinator for cross-border customs clearance and dangerous goods',
        'blond long glasses',
      ],
    ],
  ],
  [
    'Canteen',
    'Leipzig',
    [
      ['Marta', 'Kowalska', 'Head cook', 'brown bun'],
      ['Luigi', 'Ferraro', 'Cook', 'black short beard'],
      ['Thandiwe', 'Nkosi', 'Baker', 'dark scarf'],
      ['Peter', 'Schmidt', 'Cashier'],
      ['Anh', 'Trần', 'Kitchen help', 'black short', neverSignedIn],
    ],
  ],
  [
    'Human resources',
    'Hamburg',
    [
      ['Ingrid', 'Sørensen', 'Head of human resources', 'grey bob glasses'],
      ['Yasmin', 'Farouk', 'Payroll', 'brown scarf'],
      ['Oliver', 'Brandt', 'Training', 'ginger short'],
      ['Chiara', 'Lombardi', 'Recruiter', 'brown long'],
    ],
  ],
  [
    'Sales',
    'Hamburg',
    [
      ['Élodie', 'Lefèvre', 'Head of sales', 'ginger long'],
      ['Raj', 'Patel', 'Key accounts', 'black short glasses'],
      ['Hannah', 'Weber', 'Customer service', 'blond curls'],
      ['Kofi', 'Mensah', 'Customer service', 'dark short'],
      ['Zoë', 'van den Berg', 'Trade fairs', 'blond bun'],
      ['Anders', 'Holm', 'Field sales', 'blond short beard'],
      ['佐藤', '健', 'Partners in Asia', 'black short'],
    ],
  ],
  [
    'IT',
    'Hamburg',
    [
      ['Noor', 'Al-Rashid', 'Head of IT', 'black scarf glasses', { system_role: 'ADMIN' }],
      ['Viktor', 'Petrov', 'Networks', 'brown bald beard'],
      ['Amara', 'Diallo', 'Service desk', 'dark long glasses'],
      ['Lena', 'Hoffmann', 'Scanners and printers', 'brown bob'],
      ['דניאל', 'כהן', 'Software', 'brown curls glasses'],
    ],
  ],
  [
    'Purchasing',
    'Hamburg',
    [
      ['Ruth', 'Meyer', 'Head of purchasing', 'grey bun'],
      ['Diego', 'Ramírez', 'Buyer for packaging', 'black short beard'],
      ['Aoife', "O'Sullivan", 'Buyer for vehicles', 'ginger curls'],
    ],
  ],
  [
    'Works council',
    'Leipzig',
    [
      ['Klaus', 'Richter', 'Chairman', 'grey short beard'],
      ['Beata', 'Nowak', 'Deputy', 'blond bob'],
    ],
  ],
  [
    'Partners',
    'Berlin',
    // Reads, but takes no private messages.
    [['Auditor', null, 'Safety inspections', undefined, { can_interact_with_this_user: false }]],
  ],
];

/**
 * Has to cover each location used in `teams`: one that is missing would put the word "undefined"
 * into the phone numbers.
 */
const areaCodes: Record<string, number> = { Berlin: 30, Hamburg: 40, Leipzig: 341 };

/**
 * `team` is the position of the team and `index` that of the person in it. Both go into the phone
 * number, so moving a row or a team changes numbers but not ids.
 */
const colleagues = teams.flatMap(([department, location, people], team) =>
  people.map(([firstName, lastName, job, look, more], index) => {
    // A missing last name is left out together with its space, so the id comes from the first name
    // alone. Two people of the same whole name would share an id.
    const id = demoId([firstName, lastName].filter(Boolean).join(' '));
    // Starting at 10 keeps the last part at two digits, so team and person can't run into each
    // other. The first person of the third team, Transport in Leipzig, gets 341, then 5551, 2 and
    // 10: "+49 341 5551210".
    const profile: UserProfileDTO = {
      department,
      job_title: job,
      location,
      phone_number: `+49 ${areaCodes[location]} 5551${team}${index + 10}`,
      profile_picture: look && pictureOf(id),
    };
    // The look travels beside the user, not in it, as it is no part of the profile;
    // `demoPortraits` picks it up from here.
    return { user: person(id, firstName, lastName, profile, more), look };
  }),
);

/** They have left. What they wrote is still there. */
export const [formerDriver, formerCook] = ['former driver', 'former cook'].map((name): UserDTO => ({
  user_id: demoId(name),
  user_profile: {},
  last_modified: START,
  deleted: true,
})) as [UserDTO, UserDTO];

/**
 * Includes the two who have left, so their ids can still be resolved to a user. `crowd` subtracts
 * the length of this list from the wanted size.
 */
export const demoUsers: UserDTO[] = [
  ada,
  ben,
  carla,
  deniz,
  emil,
  ...colleagues.map(({ user }) => user),
  formerDriver,
  formerCook,
];

/** What the people with a picture look like, by its file id. */
export const demoPortraits: [fileId: string, look: Look][] = [
  ...accountLooks,
  ...colleagues.flatMap(({ user, look }): [UserDTO, Look][] => (look ? [[user, look]] : [])),
].map(([{ user_id: id }, look]) => [pictureOf(id), look]);

/** In days from the start. */
export const demoAbsences = [
  {
    userId: demoId('Sabine Krüger'),
    from: -2,
    to: 5,
    description: 'By bicycle along the Elbe. Janine has my tours.',
  },
  { userId: emil.user_id, from: 7, to: 14, description: 'At the trade fair in Lyon' },
];

/** Who signs in under which name. */
export const demoAccounts: Readonly<Record<string, string>> = {
  ada: ada.user_id,
  ben: ben.user_id,
  carla: carla.user_id,
  deniz: deniz.user_id,
  emil: emil.user_id,
};
