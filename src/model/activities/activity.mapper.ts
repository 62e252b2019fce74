import { type ActivityDTO } from '@kavo/core-api/activities/activities.dto';
import { readDate, readId, readOptionalText, readText } from '../read-field';
import {
  type Activity,
  type ActivityTopicType,
  type ActivityType,
  activityTypes,
  topicTypes,
} from './activity';

export function fromActivityDto(dto: ActivityDTO): Activity {
  return {
    id: readId(dto.id),
    authorId: readText(dto.author_id),
    activityType: toActivityType(dto.activity_type),
    topicType: toActivityTopicType(dto.topic_type),
    entityId: dto.entity_id,
    entityContent: readOptionalText(dto.entity_content),
    createdAt: readDate(dto.created_at),
    receivedAt: dto.new_activity ? new Date() : undefined,
    parentId: dto.parent_id,
    parentContent: readOptionalText(dto.parent_content),
    isNew: dto.new_activity,
  };
}

export const toActivityType = (type: string): ActivityType | undefined => nameIn(activityTypes, type);

export const toActivityTopicType = (type: string): ActivityTopicType | undefined => nameIn(topicTypes, type);

/** The server may know more words: "toString" must find nothing. */
const nameIn = <Name>(names: Partial<Record<string, Name>>, word: string): Name | undefined =>
  Object.hasOwn(names, word) ? names[word] : undefined;
