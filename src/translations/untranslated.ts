/** What eight languages leave to English: most of the groups' administration, and the form for feedback. */
export type Untranslated =
  | 'ACTIVITIES.type.post.comment.deleted'
  | 'ADMIN_DASHBOARD.CONFIGURATION'
  | `ADMIN_DASHBOARD.GENERAL.${'add' | 'all' | 'back' | 'cancel' | 'create' | 'deleteGroup' | 'logout'}`
  | `ADMIN_DASHBOARD.GENERAL.${'search' | 'submit' | 'toApp'}`
  | `ADMIN_DASHBOARD.GROUP.${'actions' | 'authorization' | 'CONFIGURATION' | 'createGroupDescription'}`
  | `ADMIN_DASHBOARD.GROUP.${'deleteDescription' | 'deleteQuestion' | 'department' | 'FEATURES'}`
  | `ADMIN_DASHBOARD.GROUP.${'firstName' | 'groupInformation' | 'groups' | 'lastName' | 'manageMembers'}`
  | `ADMIN_DASHBOARD.GROUP.${'memberCount' | 'members' | 'name' | 'new' | 'promoteAdmin' | 'removeMembers'}`
  | `ADMIN_DASHBOARD.GROUP.${'selected' | 'settings' | 'withdrawAdmin'}`
  | 'ADMIN_DASHBOARD.MENU_ITEM.backgroundFile.title'
  | 'ADMIN_DASHBOARD.USER'
  | `FEEDBACK.${'button' | 'form' | 'improve' | 'message' | 'report'}`
  | `HOME.MENU.${'admin_dashboard' | 'admin_dashboard_group' | 'admin_dashboard_user'}`;
