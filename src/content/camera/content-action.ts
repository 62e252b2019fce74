/** What a photo is taken for. */
export enum ContentAction {
  CreateTask = 'CREATE_TASK',
  EditTask = 'EDIT_TASK',
  CreatePost = 'CREATE_POST',
  EditPost = 'EDIT_POST',
  ChatMessage = 'CHAT_MESSAGE',
  PostComment = 'POST_COMMENT',
  TaskComment = 'TASK_COMMENT',
}

/** A camera call that outlives a restart of the Android app. */
export interface RestoreData {
  /** Data URLs, once they have been delivered. */
  photos: string[];
  action: ContentAction;
  /** The post or task being edited. */
  contentId?: string;
  /** The group of a post being created. */
  groupId?: string;
}

export const CAMERA_RESTORE_PATH_KEY = 'cap_camera_restore_path';
export const CAMERA_RESTORE_DATA_KEY = 'cap_camera_restore_data';
