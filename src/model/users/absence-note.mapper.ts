import { type AbsenceDTO, type UserDTO, type WriteAbsenceDTO } from '@kavo/core-api/users/users.dto';
import { fromMentionDtos, mapMentionsToDto } from '../mentions/mention.mapper';
import { type AbsenceNote } from './absence-note';

export function mapAbsenceNotes(dtos: readonly AbsenceDTO[] | null | undefined): AbsenceNote[] {
  return (dtos ?? []).map((dto) => ({
    id: dto.id,
    startDateTime: dto.start_date_time,
    endDateTime: dto.end_date_time,
    description: dto.description,
    mentions: fromMentionDtos(dto.mentions ?? []),
  }));
}

export function mapAbsenceNoteToDto(note: AbsenceNote): WriteAbsenceDTO {
  return {
    start_date_time: note.startDateTime,
    end_date_time: note.endDateTime,
    description: note.description,
    mentions: mapMentionsToDto(note.mentions ?? []),
  };
}

/** The absence that a user's record carries. Servers of an earlier version only tell its end. */
export function mapCurrentAbsence(dto: UserDTO['current_absence']): AbsenceNote | null {
  if (dto && 'absent_until' in dto) {
    return { startDateTime: null, endDateTime: dto.absent_until, description: null };
  }
  if (dto && 'end_date_time' in dto) {
    return {
      startDateTime: dto.start_date_time,
      endDateTime: dto.end_date_time,
      description: dto.description,
      mentions: fromMentionDtos(dto.mentions ?? []),
    };
  }
  return null;
}
