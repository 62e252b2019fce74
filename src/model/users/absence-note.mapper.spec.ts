import { type UserDTO } from '@kavo/core-api/users/users.dto';
import { mapAbsenceNotes, mapAbsenceNoteToDto, mapCurrentAbsence } from './absence-note.mapper';

const absence = {
  start_date_time: '2024-04-01T00:00:00Z',
  end_date_time: '2024-04-05T00:00:00Z',
  description: 'Ask @u',
};
const mentions = [{ mention_name: '@Ben', mentioned_user_id: 'u', user_is_deleted: false }];

describe('absence note mapper', () => {
  it.each<[string, UserDTO['current_absence'], object | null]>([
    [
      'of an earlier server',
      { absent_until: absence.end_date_time },
      { startDateTime: null, endDateTime: absence.end_date_time, description: null },
    ],
    [
      'without mentions',
      absence,
      {
        startDateTime: absence.start_date_time,
        endDateTime: absence.end_date_time,
        description: 'Ask @u',
        mentions: [],
      },
    ],
    ['that is empty', {} as UserDTO['current_absence'], null],
    ['that is missing', null, null],
  ])('reads a current absence %s', (_, dto, note) => {
    expect(mapCurrentAbsence(dto)).toEqual(note);
  });

  it('gives the server back what it sent, without the id', () => {
    const dtos = [{ ...absence, id: 'a', mentions }];

    expect(mapAbsenceNotes(dtos).map(mapAbsenceNoteToDto)).toEqual([{ ...absence, mentions }]);
    expect(mapAbsenceNotes(undefined)).toEqual([]);
  });
});
