/*
 * Describes the editable facts of a profile as plain data, so that code handling them can loop
 * over one list instead of naming each field.
 */
import { type UserProfile } from '@kavo/model/users/user';
import { type TextKey } from '@kavo/translations/text-key';

interface ProfileField {
  /**
   * Has to be unique within the list, because the rows of the profile are tracked by it.
   */
  name: keyof UserProfile;
  label: TextKey;
  /**
   * Chooses the markup of the value; a kind without a case of its own in ProfileFactsComponent is
   * shown as plain text.
   */
  kind: 'text' | 'tel' | 'multiline';
  /**
   * Not consulted when the facts are shown, so a longer stored value still appears in full.
   */
  maxLength: number;
}

/** What people tell about themselves, in the order in which it is shown and written. */
export const profileFields: readonly ProfileField[] = [
  { name: 'department', label: 'PROFILE.department', kind: 'text', maxLength: 50 },
  { name: 'jobTitle', label: 'PROFILE.jobTitle', kind: 'text', maxLength: 50 },
  { name: 'location', label: 'PROFILE.location', kind: 'text', maxLength: 50 },
  { name: 'phoneNumber', label: 'PROFILE.telephone', kind: 'tel', maxLength: 50 },
  { name: 'mobileNumber', label: 'PROFILE.mobilePhone', kind: 'tel', maxLength: 50 },
  { name: 'aboutMe', label: 'PROFILE.aboutMe', kind: 'multiline', maxLength: 10_000 },
];
