/*
 * Carries out what readers do with a post: reacting, voting in its survey and having it
 * translated. Each method first fetches the post through `company.posts` on behalf of the actor.
 * Reactions and votes are stored before the readers are told, because the news are worked out from
 * the stored state, for each reader separately. The answer to the actor comes from the same state.
 */
import {
  type PostTranslationDTO,
  type SurveyVoteAnswerDTO,
  type SurveyVoteDTO,
} from '../../../src/core-api/groups/posts.dto';
import { type ReactionTypeCoreApiModel } from '../../../src/core-api/reaction.dto';
import { type RealTimeChangeKind } from '../../../src/core-api/real-time-update.dto';
import { type TranslationCreationDTO } from '../../../src/core-api/translation.dto';
import { type UserDTO, type UserReactionsPageDTO } from '../../../src/core-api/users/users.dto';
import { type Answer, refuseUnless } from '../../http/answer';
import { type Company } from '../company';
import { type Post } from './posts';
import { choiceSetOf, vote } from './survey';

/** What readers do with a post besides commenting on it. */
export class PostAnswers {
  constructor(private readonly company: Company) {}

  react(actor: UserDTO, groupId: string, postId: string, type: ReactionTypeCoreApiModel): void {
    const post = this.company.posts.openForAnswers(actor, groupId, postId);
    const { reactions } = this.company;
    // Has to be asked before `set`, after which the actor would have a reaction in any case. It
    // keeps the author from being notified again when somebody merely switches from one reaction
    // to another.
    const isFirst = !reactions.counts(postId, actor.user_id).some(({ by_viewer: isOwn }) => isOwn);
    reactions.set(postId, actor.user_id, type);
    // A switch is told as CREATE too, without a DELETE for the former type; the counts that are
    // sent along already reflect it.
    this.tellReactions(post, actor, type, 'CREATE');
    if (isFirst) {
      this.company.posts.tellAuthor(actor, post, 'POST_RECEIVED_REACTION');
    }
  }

  takeBackReaction(actor: UserDTO, groupId: string, postId: string): void {
    const post = this.company.posts.openForAnswers(actor, groupId, postId);
    const type = this.company.reactions.remove(postId, actor.user_id);
    // Without a reaction there was nothing to take back, so the readers hear nothing.
    if (type) {
      this.tellReactions(post, actor, type, 'DELETE');
    }
  }

  reactingUsers(
    actor: UserDTO,
    groupId: string,
    postId: string,
    query: URLSearchParams,
  ): UserReactionsPageDTO {
    return this.company.reactions.users(this.company.posts.find(actor, groupId, postId).post_id, query);
  }

  vote(actor: UserDTO, groupId: string, postId: string, { updates }: SurveyVoteDTO): SurveyVoteAnswerDTO {
    const post = this.company.posts.find(actor, groupId, postId);
    const { survey } = post;
    refuseUnless(survey, 404, 'The post has no survey');
    // A scheduled post can already have a survey, but votes count from its publication on.
    refuseUnless(post.published, 403, 'The survey has not begun');
    // This is the function from the survey module, not this method. It records the vote in the
    // survey itself, so the lines below read the new state from the same object.
    vote(survey, actor.user_id, updates);
    // The choices are worked out per reader and sent without their titles. The voter's own answer
    // below contains the full set.
    this.company.tell(this.company.posts.readers(post), (userId) => ({
      type: 'PostSurveyChoiceSetUpdateDTO',
      action: 'UPDATE',
      entity: {
        post_id: postId,
        choice_updates: choiceSetOf(survey, userId).choices.map(({ title: _, ...update }) => update),
      },
    }));
    return { survey_choice_set: choiceSetOf(survey, actor.user_id) };
  }

  translate(
    actor: UserDTO,
    groupId: string,
    postId: string,
    wanted: TranslationCreationDTO,
  ): PostTranslationDTO | Answer {
    const post = this.company.posts.find(actor, groupId, postId);
    // `translateText` is supplied by the translations, which also get the post id and the wanted
    // language. A post without formatted text is treated as a single piece that ends with a line
    // break. Of the pieces the first is translated if it is text, and the others pass unchanged.
    // Choices keep their ids, so that the titles can be matched to the survey; without a survey
    // the field is undefined.
    return this.company.translations.translate(postId, wanted, (translateText) => ({
      translation_status: 'SUCCESS',
      post_id: postId,
      translated_title: translateText(post.title),
      translated_body: (post.formatted_body ?? [{ insert: `${post.body}\n` }]).map((op, index) =>
        index === 0 && typeof op.insert === 'string' ? { ...op, insert: translateText(op.insert) } : op,
      ),
      translated_survey_choices: post.survey?.choices.map(({ id, title }) => ({
        survey_choice_id: id,
        translated_title: translateText(title),
      })),
      target_language: wanted.target_language,
    }));
  }

  /**
   * Must be called after the reactions have changed, since it reads the counts anew.
   */
  private tellReactions(
    post: Post,
    { user_id: actorId }: UserDTO,
    type: ReactionTypeCoreApiModel,
    action: RealTimeChangeKind,
  ): void {
    // The counts mark which reaction is the reader's own, so one entity can't serve all readers.
    this.company.tell(this.company.posts.readers(post), (userId) => ({
      type: 'PostReactionUpdateDTO',
      action,
      entity: {
        post_id: post.post_id,
        reaction_count_dto_list: this.company.reactions.counts(post.post_id, userId),
        reacting_user_id: actorId,
        reaction_type: type,
      },
    }));
  }
}
