/*
 * Takes one post through reactions, comments and a deletion, and checks who hears of each step and
 * what the thread still shows. Ben writes the post, Emil and Deniz react to it, then Deniz and Ada
 * comment, so that people stand in different relations to it. The order matters, since later
 * checks count what earlier calls have caused.
 */
import { describe, expect, it } from 'vitest';
import { openCompany } from '../company.fixture';
import { warehouse } from '../groups/groups.demo';
import { ada, ben, carla, deniz, emil } from '../users/users.demo';

describe('comments', () => {
  it('tell those who had to do with the post, each for one reason, and keep their place when deleted', () => {
    const { company, told } = openCompany();
    const { posts, postAnswers, comments, activities } = company;
    const { group_id: groupId } = warehouse;
    const comment = (text: string) => ({
      client_content_id: text,
      body: text,
      attachments: [],
      device_language: 'en',
    });
    const { post_id: postId } = posts.create(ben, groupId, {
      title: 'Gate 4',
      body: '',
      attachments: [],
      client_content_id: 'post',
      create_survey_choice_set_dto: null,
    });
    postAnswers.react(emil, groupId, postId, 'HEART');
    postAnswers.react(deniz, groupId, postId, 'HEART');
    comments.create(deniz, groupId, postId, comment('Which one?'));
    const second = comments.create(ada, groupId, postId, comment('The blue one'));
    // The text doubles as the client's id, so the same text is the same comment sent again: it
    // yields the first one.
    expect(comments.create(ada, groupId, postId, comment('The blue one'))).toEqual(second);
    expect(() => comments.create(carla, groupId, postId, comment('Me too'))).toThrow('403');

    const newest = (user: typeof ada) => activities.of(user, new URLSearchParams('count=1')).activities[0];
    expect(newest(ben)).toMatchObject({ topic_type: 'POST_AUTHOR', entity_content: 'The blue one' });
    expect(newest(deniz)).toMatchObject({ topic_type: 'POST_COMMENTATOR', new_activity: true });
    expect(newest(emil)).toMatchObject({ topic_type: 'POST_REACTING_USER', entity_id: postId });
    // Ada wrote the newest comment herself, so she gets no activity for it.
    expect(newest(ada)?.entity_id).not.toBe(postId);
    // One for Deniz's comment and one for Ada's own; the repeated sending adds none.
    expect(told(ada, 'PostCommentWithShortAuthorDTO', 'CREATE')).toHaveLength(2);

    expect(() => comments.delete(deniz, groupId, second.comment_id)).toThrow('403');
    comments.delete(ada, groupId, second.comment_id);
    comments.delete(ada, groupId, second.comment_id);
    // Of the two deletions only the first is told.
    expect(told(deniz, 'PostCommentWithShortAuthorDTO', 'DELETE')).toHaveLength(1);
    const page = comments.ofPost(emil, groupId, postId, new URLSearchParams('count=9'));
    expect(page.comments).toMatchObject([{ body: 'Which one?' }, { body: '', deleted: true }]);
    expect(posts.get(emil, groupId, postId).comment_count).toBe(1);
  });
});
