import { HttpErrorResponse } from '@angular/common/http';

/** By the name that the identity server gives to what is wrong. */
const errorTypes = {
  invalidPasswordExistingMessage: 'InvalidPassword',
  invalidPasswordHistoryMessage: 'HistoryPassword',
  notMatchPasswordMessage: 'ConfirmationMismatch',
  invalidPasswordMinSpecialCharsMessage: 'SpecialCharactersViolation',
  invalidPasswordMinUpperCaseCharsMessage: 'UpperCaseCharactersViolation',
  invalidPasswordMinLowerCaseCharsMessage: 'LowerCaseCharactersViolation',
  invalidPasswordMinDigitsMessage: 'DigitsViolation',
  invalidPasswordMinLengthMessage: 'MinLengthViolation',
} as const;

export type PasswordErrorType = (typeof errorTypes)[keyof typeof errorTypes] | 'Unspecified';

export type PasswordUpdateError =
  /** The parameter is the least length of a password that is too short. */
  | { tag: 'BadRequest'; errorType: PasswordErrorType; param?: string }
  | { tag: 'Unauthorized'; httpError: HttpErrorResponse }
  | { tag: 'HttpError'; httpError: HttpErrorResponse }
  | { tag: 'OtherError'; error: unknown };

export function mapPasswordUpdateError(error: unknown): PasswordUpdateError {
  if (!(error instanceof HttpErrorResponse)) {
    return { tag: 'OtherError', error };
  }
  if (error.status !== 400) {
    return { tag: error.status === 401 ? 'Unauthorized' : 'HttpError', httpError: error };
  }
  const { errorMessage, params } = (error.error ?? {}) as { errorMessage?: string; params?: unknown[] };
  const errorType = errorTypes[errorMessage as keyof typeof errorTypes] ?? 'Unspecified';
  const [param] = errorType === 'MinLengthViolation' ? (params ?? []) : [];
  return { tag: 'BadRequest', errorType, ...(param !== undefined && { param: String(param) }) };
}
