import { type UserDTO } from '../../../src/core-api/users/users.dto';
import { demoId } from '../demo-id';

export const ada: UserDTO = {
  user_id: demoId('ada'),
  first_name: 'Ada',
  last_name: 'Byron',
  email: 'ada.byron@acme.example',
  system_role: 'ADMIN',
  user_profile: {
    department: 'Management',
    job_title: 'Managing director',
    location: 'Hamburg',
    phone_number: '+49 40 5550101',
    mobile_number: '+49 151 5550101',
    about_me_text: 'Numbers first, then everything else.',
  },
  last_modified: '2025-01-06T08:00:00.000Z',
  can_interact_with_this_user: true,
};

export const ben: UserDTO = {
  user_id: demoId('ben'),
  first_name: 'Ben',
  last_name: 'Okafor',
  email: 'ben.okafor@acme.example',
  system_role: 'USER',
  user_profile: {
    department: 'Warehouse',
    job_title: 'Shift leader',
    location: 'Leipzig',
    phone_number: '+49 341 5550102',
  },
  last_modified: '2025-01-06T08:00:00.000Z',
  can_interact_with_this_user: true,
};

export const carla: UserDTO = {
  user_id: demoId('carla'),
  first_name: 'Carla',
  last_name: 'Jensen',
  email: 'carla.jensen@acme.example',
  system_role: 'USER',
  user_profile: { department: 'Human resources', job_title: 'Recruiter', location: 'Hamburg' },
  last_modified: '2025-01-06T08:00:00.000Z',
  can_interact_with_this_user: true,
};

export const deniz: UserDTO = {
  user_id: demoId('deniz'),
  first_name: 'Deniz',
  last_name: 'Öztürk',
  email: 'deniz.oeztuerk@acme.example',
  system_role: 'USER',
  user_profile: { department: 'Warehouse', job_title: 'Forklift driver', location: 'Leipzig' },
  last_modified: '2025-01-06T08:00:00.000Z',
  can_interact_with_this_user: true,
};

export const emil: UserDTO = {
  user_id: demoId('emil'),
  first_name: 'Emil',
  last_name: 'Novák',
  email: 'emil.novak@acme.example',
  system_role: 'USER',
  user_profile: { department: 'Sales' },
  last_modified: '2025-01-06T08:00:00.000Z',
  can_interact_with_this_user: true,
};

export const demoUsers = [ada, ben, carla, deniz, emil];

/** Who signs in under which name. */
export const demoAccounts: Readonly<Record<string, string>> = {
  ada: ada.user_id,
  ben: ben.user_id,
  carla: carla.user_id,
  deniz: deniz.user_id,
  emil: emil.user_id,
};
