import { Injectable } from '@angular/core';
import { type CommentDTO, type CommentsPageDTO, type CommentTranslationDTO } from '../comment.dto';
import { type ReactionTypeCoreApiModel } from '../reaction.dto';
import { CoreApiService } from '../request/core-api.service';
import {
  MEMBERS,
  PAGE,
  REACTING_USERS,
  type Members,
  type Page,
  type ReactingUsers,
} from '../request/list-queries';
import { type TranslationCreationDTO } from '../translation.dto';
import { type UserReactionsPageDTO } from '../users/users.dto';
import {
  type GroupCreationDTO,
  type GroupDTO,
  type GroupMembersPageDTO,
  type GroupUpdateDTOV2,
  type GroupUpdateDTOV3,
  type UpdateGroupLastSeenDTO,
  type UpdateGroupMemberDTO,
  type UpdateGroupMemberSettingsDTO,
} from './groups.dto';
import {
  type CreateOrUpdatePostSeenRequest,
  type CreatePostCommentDTO,
  type PostCreateDTO,
  type PostDTO,
  type PostsPageDTO,
  type PostTranslationDTO,
  type PostUpdateDTO,
  type SurveyVoteAnswerDTO,
  type SurveyVoteDTO,
} from './posts.dto';

/** Groups with their posts and the comments on these. */
@Injectable({ providedIn: 'root' })
export class GroupsApiService extends CoreApiService {
  readonly addCommentReaction = this.operation<
    [
      groupId: string,
      postId: string,
      commentId: string,
      reactionType: ReactionTypeCoreApiModel,
      body?: unknown,
    ],
    unknown
  >(
    'POST /api/v1/groups/{groupId}/posts/{postId}/comments/{commentId}/reactions/{reactionType:ReactionTypeCoreApiModel}/@me',
    { body: 'body?', accept: [] },
  );

  readonly addPostReaction = this.operation<
    [groupId: string, postId: string, reactionType: ReactionTypeCoreApiModel, body?: unknown],
    unknown
  >('POST /api/v1/groups/{groupId}/posts/{postId}/reactions/{reactionType:ReactionTypeCoreApiModel}/@me', {
    body: 'body?',
    accept: [],
  });

  readonly createGroup = this.operation<[group: GroupCreationDTO], GroupDTO>('POST /api/v1/groups', {
    body: 'groupCreationDTOCoreApiModel',
  });

  readonly createOrUpdatePostSeen = this.operation<[seen: CreateOrUpdatePostSeenRequest], unknown>(
    'POST /api/v1/post-seens',
    { body: 'createOrUpdatePostSeenRequestCoreApiModel', accept: [] },
  );

  readonly createPost = this.operation<[groupId: string, post: PostCreateDTO], PostDTO>(
    'POST /api/v1/groups/{groupId}/posts',
    { body: 'postCreationDTOCoreApiModel' },
  );

  readonly createPostComment = this.operation<
    [groupId: string, postId: string, comment: CreatePostCommentDTO],
    CommentDTO
  >('POST /api/v1/groups/{groupId}/posts/{postId}/comments', { body: 'createPostCommentDTOCoreApiModel' });

  readonly deleteGroup = this.operation<[groupId: string], GroupDTO>('DELETE /api/v1/groups/{groupId}');

  readonly deletePost = this.operation<[groupId: string, postId: string], unknown>(
    'DELETE /api/v1/groups/{groupId}/posts/{postId}',
  );

  readonly deletePostComment = this.operation<
    [groupId: string, postId: string, commentId: string],
    CommentDTO
  >('DELETE /api/v1/groups/{groupId}/posts/{postId}/comments/{commentId}');

  readonly getAllPosts = this.operation<[groupId: string, ...Page, published?: boolean], PostsPageDTO>(
    'GET /api/v1/groups/{groupId}/posts',
    { query: [...PAGE, 'published?'] },
  );

  readonly getCommentReactions = this.operation<
    [groupId: string, postId: string, commentId: string, ...ReactingUsers],
    UserReactionsPageDTO
  >('GET /api/v1/groups/{groupId}/posts/{postId}/comments/{commentId}/reactions/users', {
    query: REACTING_USERS,
  });

  readonly getCommentTranslation = this.operation<
    [groupId: string, postId: string, commentId: string, translation: TranslationCreationDTO],
    CommentTranslationDTO
  >('POST /api/v1/groups/{groupId}/posts/{postId}/comments/{commentId}/translations', {
    body: 'translationCreationDTOCoreApiModel',
  });

  readonly getGroup = this.operation<[groupId: string], GroupDTO>('GET /api/v1/groups/{groupId:string}');

  readonly getGroupMembersV2 = this.operation<[groupId: string, ...Members], GroupMembersPageDTO>(
    'GET /api/v1/groups/{groupId}/members-v2',
    { query: MEMBERS },
  );

  readonly getGroups = this.operation<[], GroupDTO[]>('GET /api/v1/groups');

  /** Those that the signed-in user may join. */
  readonly getOpenGroups = this.operation<[], GroupDTO[]>('GET /api/v1/groups/open');

  readonly getPost = this.operation<[groupId: string, postId: string], PostDTO>(
    'GET /api/v1/groups/{groupId}/posts/{postId}',
  );

  readonly getPostComments = this.operation<
    [groupId: string, postId: string, ...Page],
    Pick<CommentsPageDTO, 'comments'>
  >('GET /api/v1/groups/{groupId}/posts/{postId}/comments', { query: PAGE });

  readonly getPostReactions = this.operation<
    [groupId: string, postId: string, ...ReactingUsers],
    UserReactionsPageDTO
  >('GET /api/v1/groups/{groupId}/posts/{postId}/reactions-v2/users', { query: REACTING_USERS });

  readonly getTranslation = this.operation<
    [groupId: string, postId: string, translation: TranslationCreationDTO],
    PostTranslationDTO
  >('POST /api/v1/groups/{groupId}/posts/{postId}/translations', {
    body: 'translationCreationDTOCoreApiModel',
  });

  readonly joinGroup = this.operation<[groupId: string], unknown>(
    'POST /api/v1/groups/{groupId:string}/join',
  );

  readonly lastSeenForGroup = this.operation<[groupId: string, seen: UpdateGroupLastSeenDTO], unknown>(
    'POST /api/v1/groups/{groupId}/last-seen',
    { body: 'updateGroupLastSeenDTOCoreApiModel' },
  );

  readonly leaveGroup = this.operation<[groupId: string], unknown>(
    'POST /api/v1/groups/{groupId:string}/leave',
  );

  readonly removeCommentReaction = this.operation<
    [groupId: string, postId: string, commentId: string],
    unknown
  >('DELETE /api/v1/groups/{groupId}/posts/{postId}/comments/{commentId}/reactions/@me', { accept: [] });

  readonly removePostReaction = this.operation<[groupId: string, postId: string], unknown>(
    'DELETE /api/v1/groups/{groupId}/posts/{postId}/reactions/@me',
    { accept: [] },
  );

  readonly updateAvatar = this.operation<[groupId: string, body?: unknown], unknown>(
    'PUT /api/v1/groups/{groupId:string}/avatar',
    { body: 'body?', accept: [] },
  );

  readonly updateGroupMemberSettings = this.operation<
    [groupId: string, settings: UpdateGroupMemberSettingsDTO],
    unknown
  >('PATCH /api/v1/groups/{groupId}/member-settings/@me', {
    body: 'updateGroupMemberSettingsDTOCoreApiModel',
  });

  /** Answers how many of the changes were made. */
  readonly updateGroupMembers = this.operation<[groupId: string, changes: UpdateGroupMemberDTO[]], number>(
    'PATCH /api/v1/groups/{groupId:string}/members',
    { body: 'updateGroupMemberDTOCoreApiModel' },
  );

  readonly updateGroupV2 = this.operation<[groupId: string, group: GroupUpdateDTOV2], GroupDTO>(
    'PUT /api/v1/groups/{groupId}',
    { body: 'groupUpdateDTOV2CoreApiModel' },
  );

  readonly updateGroupV3 = this.operation<[groupId: string, group: GroupUpdateDTOV3], GroupDTO>(
    'PUT /api/v1/groups/{groupId}/temporary',
    { body: 'groupUpdateDTOV3CoreApiModel' },
  );

  readonly updatePostV2 = this.operation<[groupId: string, postId: string, post: PostUpdateDTO], PostDTO>(
    'PUT /api/v1/groups/{groupId}/posts/{postId}',
    { body: 'updatePostDTOV2CoreApiModel' },
  );

  /** Whether ordinary members may publish posts. */
  readonly updateRole = this.operation<
    [groupId: string, memberRoleCanPublish: boolean, body?: unknown],
    GroupDTO
  >('PATCH /api/v1/groups/{groupId:string}/roles', { query: ['memberRoleCanPublish'], body: 'body?' });

  readonly updateSurveyVotes = this.operation<
    [groupId: string, postId: string, votes: SurveyVoteDTO],
    SurveyVoteAnswerDTO
  >('PUT /api/v1/groups/{groupId}/posts/{postId}/surveys/votes', {
    body: 'updateSurveyVotesRequestDTOCoreApiModel',
  });
}
