import { HttpErrorResponse } from '@angular/common/http';
import { mapPasswordUpdateError } from './password-update-error';

const answer = (status: number, error?: unknown) => new HttpErrorResponse({ status, error });

it.each([
  [
    answer(400, { errorMessage: 'invalidPasswordMinLengthMessage', params: ['12'] }),
    { tag: 'BadRequest', errorType: 'MinLengthViolation', param: '12' },
  ],
  [
    answer(400, { errorMessage: 'invalidPasswordExistingMessage' }),
    { tag: 'BadRequest', errorType: 'InvalidPassword' },
  ],
  [answer(400, { errorMessage: 'something else' }), { tag: 'BadRequest', errorType: 'Unspecified' }],
  [answer(400, null), { tag: 'BadRequest', errorType: 'Unspecified' }],
  [answer(401), { tag: 'Unauthorized' }],
  [answer(0), { tag: 'HttpError' }],
  ['[Keycloak Service] No Refresh Token', { tag: 'OtherError' }],
])('reads %o', (error, expected) => {
  expect(mapPasswordUpdateError(error)).toMatchObject(expected);
});
