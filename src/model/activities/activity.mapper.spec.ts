import { type ActivityDTO } from '@kavo/core-api/activities/activities.dto';
import { fromActivityDto } from './activity.mapper';

const dto: ActivityDTO = {
  id: 'a',
  author_id: 'u',
  activity_type: 'POST_RECEIVED_REACTION',
  topic_type: 'POST_REACTING_USER',
  entity_id: 'p',
  created_at: '2024-03-01T10:00:00Z',
  new_activity: false,
};

describe('fromActivityDto', () => {
  it('keeps an activity of a kind that it does not know', () => {
    const unknown = { activity_type: 'toString', topic_type: 'X' } as unknown as ActivityDTO;

    expect(fromActivityDto(dto)).toMatchObject({ activityType: 'post_liked', topicType: 'post_liked' });
    expect(fromActivityDto({ ...dto, ...unknown })).toMatchObject({
      id: 'a',
      activityType: undefined,
      topicType: undefined,
    });
  });

  it('notes when a new activity came in', () => {
    vi.useFakeTimers({ now: new Date(2024, 5, 1) });
    const receivedAt = [true, false].map(
      (isNew) => fromActivityDto({ ...dto, new_activity: isNew }).receivedAt,
    );
    vi.useRealTimers();

    expect(receivedAt).toEqual([new Date(2024, 5, 1), undefined]);
  });
});
