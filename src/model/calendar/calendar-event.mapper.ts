import { type CalendarEventDetailsDTO } from '@kavo/core-api/calendars/calendars.dto';
import { toAttachments } from '../attachments/attachment.mapper';
import { readCount, readDate, readId, readName, readText } from '../read-field';
import { withImageUrls } from '../rich-text/body-images';
import { type CalendarEvent } from './calendar-event';
import { eventFilePath } from './event-files';
import { fromTimeSlotDto } from './time-slot';

export function fromCalendarEventDetailsDto(dto: CalendarEventDetailsDTO): CalendarEvent {
  const id = readId(dto.event_id);
  const filePath = (fileId: string) => eventFilePath(id, fileId);
  const createdAt = readDate(dto.created_at);
  return {
    id,
    title: readName(dto.title),
    authorId: readText(dto.owner_id),
    createdAt,
    updatedAt: readDate(dto.updated_at, createdAt),
    body: readText(dto.body) || undefined,
    formattedBody: withImageUrls(dto.formatted_body, filePath),
    ...fromTimeSlotDto(dto.time_slot),
    numberOfParticipants: readCount(dto.participants),
    attachments: toAttachments(dto.attachments, filePath),
  };
}
