/** Matches the path and query of pages that are not the app's: the server shows them, not the stored start page. */
export const SERVER_PAGES =
  /\/(deeplink|analytics-dashboard|dashboard|console|integration|auth|api|meet|media|about|tenant-control|ios-app|__|__cypress|openapi|storybook|pages|.well-known)(\/.*)?$/;

export const LOGIN_PAGES = /^\/auth\//;
