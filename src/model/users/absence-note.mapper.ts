import {
  type AbsenceDTO,
  type CurrentAbsenceDTO,
  type UserDTO,
  type WriteAbsenceDTO,
} from '@kavo/core-api/users/users.dto';
import { fromMentionDtos, mapMentionsToDto } from '../mentions/mention.mapper';
import { readParts } from '../read-all';
import { parseDate, readId, readOptionalText, readText } from '../read-field';
import { type AbsenceNote } from './absence-note';

export function mapAbsenceNotes(dtos: readonly AbsenceDTO[] | null | undefined): AbsenceNote[] {
  return readParts(dtos, (dto) => ({ id: readId(dto.id), ...fromAbsenceDto(dto) })).filter(
    ({ endDateTime }) => parseDate(endDateTime),
  );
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
  if (dto && 'absent_until' in dto && parseDate(dto.absent_until)) {
    return { startDateTime: null, endDateTime: dto.absent_until, description: null };
  }
  if (dto && 'end_date_time' in dto && parseDate(dto.end_date_time)) {
    return fromAbsenceDto(dto);
  }
  return null;
}

function fromAbsenceDto(dto: CurrentAbsenceDTO) {
  return {
    startDateTime: readOptionalText(dto.start_date_time) ?? null,
    endDateTime: readText(dto.end_date_time),
    description: readOptionalText(dto.description) ?? null,
    mentions: fromMentionDtos(dto.mentions),
  };
}
