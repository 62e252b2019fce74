/*
 * Checks posts on their way in and out: how sparse answers are read, where pictures and files are
 * found, how new survey counts merge, what the requests contain and how feed ids are formed. The
 * cases start from one small answer of the server and override the fields they are about.
 */
import { type PostDTO } from '@kavo/core-api/groups/posts.dto';
import { emptyPostContent, toPostCreateDto, toPostUpdateDto } from './post.requests';
import { groupIdOfFeedId, isScheduledFeedId, postFeedId } from './post-feed';
import { fromPostDto, fromSurveyChoiceUpdateDto } from './post.mapper';

/**
 * Names neither `published`, a schedule nor a survey, so these take their defaults unless a case
 * adds them.
 */
const dto: PostDTO = {
  post_id: 'p',
  group_id: 'g',
  author_id: 'u',
  created_at: '2024-03-01T10:00:00Z',
  deleted: false,
  title: 'Title',
  body: 'Body',
  attachments: [],
  reactions: [],
  comment_count: 0,
  sequence_number: 7,
  post_interaction_features_enabled: true,
};

describe('post', () => {
  it('reads what the server leaves out or sends as null', () => {
    // Here the three fields are null, while the survey is left out altogether; both must read as
    // missing.
    const sparse = fromPostDto({ ...dto, updated_at: null, published: null, scheduled_at: null });

    expect(sparse).toMatchObject({
      updatedAt: new Date(dto.created_at),
      published: true,
      scheduledAt: undefined,
      surveyType: undefined,
      surveyChoices: undefined,
    });
    // A real `false` must survive the default of `true`, which is meant for null and undefined
    // only.
    expect(fromPostDto({ ...dto, published: false }).published).toBe(false);
  });

  it('finds its pictures and files in its group', () => {
    const post = fromPostDto({
      ...dto,
      formatted_body: [{ insert: { image: { id: 'f' } } }],
      attachments: [{ file_id: 'f', file_name: 'f.png', mime_type: 'image/png', streamable_video: false }],
    });
    // The picture in the body and the attachment share file `f` of group `g`, so both must lead to
    // the same path.
    const url = '/media/groups/g/f?width=500';

    expect(post.formattedBody).toEqual([{ insert: { image: { id: 'f', url } } }]);
    expect(post.attachments[0]?.srcSet.x500).toBe(url);
  });

  it('keeps the own vote when an update does not name it', () => {
    const held = { id: 'c', title: 'Yes', checked: true, voteCountAbsolute: 1, voteCountPercent: 100 };
    const update = { survey_choice_id: 'c', vote_count_absolute: 2, vote_count_in_percent: 50 };
    // Lays the update over the held choice, so a `checked` key that is present wins, whatever it
    // holds.
    const merge = (checked?: boolean | null) => ({
      ...held,
      ...fromSurveyChoiceUpdateDto({ ...update, checked }),
    });

    // The counts change from 1 and 100 to 2 and 50, while the mark stays. A `checked` key holding
    // undefined would replace the held `true` and fail here.
    expect(merge()).toEqual({ ...held, voteCountAbsolute: 2, voteCountPercent: 50 });
    expect(merge(null).checked).toBe(true);
    expect(merge(false).checked).toBe(false);
  });

  it('is sent trimmed, with its dates in UTC and its survey under the name each request knows', () => {
    const content = { ...emptyPostContent, title: ' Title ', body: { text: ' \n' } };
    const ids = { groupId: 'g', clientContentId: 'c' };
    // Ten o'clock at two hours ahead of UTC is sent as 08:00Z.
    const scheduledAt = new Date('2024-05-01T10:00:00+02:00');

    expect(toPostCreateDto({ ...content, ...ids, scheduledAt, surveyChoices: ['B', 'A'] })).toMatchObject({
      title: 'Title',
      body: '',
      scheduled_at: '2024-05-01T08:00:00.000Z',
      create_survey_choice_set_dto: { titles: ['B', 'A'], type: 'SINGLE_CHOICE' },
    });
    // The answer does not name `published`, so the post counts as published and the time passed in
    // must not be sent.
    expect(
      toPostUpdateDto(fromPostDto(dto), { ...content, scheduledAt, surveyChoices: ['B'] }),
    ).toMatchObject({
      highlighted_until: undefined,
      scheduled_at: undefined,
      update_survey_choice_set_dto: { titles: ['B'], survey_type: 'SINGLE_CHOICE' },
    });
    // No choices must give null rather than an empty set.
    expect(toPostCreateDto({ ...content, ...ids }).create_survey_choice_set_dto).toBeNull();
  });

  it.each([true, false])('stands in a feed whose id leads back to the group (scheduled: %s)', (scheduled) => {
    // Gives `g:scheduled` or plain `g`; both must lead back to `g`.
    const feedId = postFeedId('g', scheduled);

    expect(isScheduledFeedId(feedId)).toBe(scheduled);
    expect(groupIdOfFeedId(feedId)).toBe('g');
  });
});
