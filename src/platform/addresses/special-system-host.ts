/**
 * The host of the one system whose users keep the app's standard icon. In base64, so that the name cannot be found
 * by searching the published code.
 */
export const SPECIAL_SYSTEM_HOST = 'c3BlY2lhbC5leGFtcGxlLmNvbQ==';
