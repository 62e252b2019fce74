/*
 * Builds the groups that the Groups store in groups.ts starts with. Each group comes from the
 * group helper, which lays the given settings over common defaults, and its member list from the
 * members helper, which turns lists of demo users into one Map with a role per person. The groups
 * differ in roles, openness and news feed settings, and groups.spec.ts relies on who is in some of
 * them.
 */
import { type UserDTO } from '../../../src/core-api/users/users.dto';
import { demoId } from '../demo-id';
import { ada, ben, carla, demoUsers, deniz, emil } from '../users/users.demo';
import { type Group } from './groups';
import { demoAttachments } from '../files/files.demo';

/**
 * Deleted users stay out of every list made from this one. Its order matters too: cycling and
 * coffeeBreak pick people by their index in it.
 */
const everybody = demoUsers.filter(({ deleted }) => !deleted);
const warehouseTeam = everybody.filter(({ user_profile: { department } }) =>
  ['Warehouse', 'Halle 3'].includes(department ?? ''),
);

/** The later lists win: an administrator may be among the others too. */
const members = (
  people: UserDTO[],
  administrators: UserDTO[],
  moderators: UserDTO[] = [],
): Group['members'] =>
  new Map(
    (
      [
        ['MEMBER', people],
        ['MODERATOR', moderators],
        ['ADMIN', administrators],
      ] as const
    ).flatMap(([role, users]) => users.map((user) => [user.user_id, { role, muted: false }] as const)),
  );

/**
 * The settings are spread last, so whatever a group names replaces the default above it. Without
 * settings of its own a group is closed, lets its members publish and has no avatar.
 */
const group = (
  name: string,
  description: string,
  settings: Pick<Group, 'members'> & Partial<Group>,
): Group => ({
  group_id: demoId(name),
  name,
  description,
  avatar_id: null,
  roles: { member: ['PUBLISH'] },
  post_interaction_features_enabled: true,
  show_download_button_for_media: true,
  show_download_button_for_pdf: true,
  hide_member_list: false,
  show_posts_in_newsfeed: true,
  allow_members_to_leave_and_join: false,
  ...settings,
});

/**
 * The groups that spread this hold the same roles object. letMembersPublish therefore puts a new
 * object into its group and leaves this one as it is.
 */
const onlyAdministratorsPublish = { roles: { member: [] } };
const open = { allow_members_to_leave_and_join: true };

/**
 * The Groups constructor adds the crowd to this group, so it ends up larger than the list given
 * here.
 */
export const allOfAcme = group('All of Acme', 'What concerns everybody. Please no found keys.', {
  ...onlyAdministratorsPublish,
  avatar_id: demoAttachments.warehouse.file_id,
  members: members(everybody, [ada], [carla]),
});

export const warehouse = group(
  'Warehouse North',
  'Everything about halls 1 to 4: racking, lorries, keys and who is where. Urgent things go to the shift phone, 4711.',
  {
    avatar_id: demoAttachments.racks.file_id,
    members: members([...warehouseTeam, emil], [ada, ben]),
  },
);

/**
 * The spec adds carla here and expects her to be told of it, so she must not be in the list from
 * the start.
 */
export const earlyShift = group('Early shift', 'From 05:30 to 14:00. Coffee is on the left.', {
  avatar_id: demoAttachments.forklift.file_id,
  members: members([...warehouseTeam, ada], [ben], [deniz]),
});

export const canteen = group('Canteen', 'The menu of the day, always before ten.', {
  ...onlyAdministratorsPublish,
  avatar_id: demoAttachments.tables.file_id,
  members: members(everybody, [carla]),
});

export const summerParty = group('Summer party', 'Cakes, charcoal and who carries the tables.', {
  ...open,
  avatar_id: demoAttachments.party.file_id,
  members: members(everybody, [carla, emil]),
});

export const goodsReceiving = group(
  'Production planning and goods receiving, halls 1 to 4 and the new annexe behind gate 7',
  'For everybody who needs to know what arrives when, and where it is supposed to go.',
  { members: members([ben, deniz, ada], [emil]) },
);

/**
 * Takes the people at index 2, 6, 10 and so on. The spec lets ada join, so a change in the order
 * of demoUsers must not bring her in.
 */
export const cycling = group(
  'Cycling to work',
  'Routes, repairs, and who rides when. The air pump hangs next to the bicycle stand by gate 2.',
  { ...open, members: members([...everybody.filter((_, index) => index % 4 === 2), ben], [emil]) },
);

export const lostAndFound = group('Lost and found', 'One glove is enough: somebody has the other.', {
  ...open,
  show_posts_in_newsfeed: false,
  members: members(everybody, [carla]),
});

export const coffeeBreak = group('Kahve molası ☕', 'Türkçe sohbet, tarifler ve haberler.', {
  ...open,
  members: members([ada, ...everybody.filter((_, index) => index % 6 === 1)], [deniz]),
});

export const worksCouncil = group(
  'Betriebsrat',
  'Aushänge des Betriebsrats. Fragen bitte im Büro, Raum 112.',
  {
    ...onlyAdministratorsPublish,
    post_interaction_features_enabled: false,
    members: members(everybody, [emil]),
  },
);

export const management = group('Management', 'Numbers first, then everything else.', {
  hide_member_list: true,
  members: members([carla], [ada]),
});

export const forkliftLicence = group('Forklift licence', 'Who may drive what, and until when.', {
  members: members([ben, deniz], [ada]),
});

export const office = group('Office', 'Third floor. The plants are watered on Mondays.', {
  members: members([carla, emil], [ada]),
});

/**
 * The store is filled from this list: a group that is exported above but left out here does not
 * exist for the company.
 */
export const demoGroups = [
  allOfAcme,
  warehouse,
  earlyShift,
  canteen,
  summerParty,
  goodsReceiving,
  cycling,
  lostAndFound,
  coffeeBreak,
  worksCouncil,
  management,
  forkliftLicence,
  office,
];
