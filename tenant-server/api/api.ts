import { type Routes, signedIn } from '../http/routes';
import { content } from './content';
import { tracing } from './tracing';
import { users } from './users';

/** Every request of the REST API: one table for each area. */
export const api: Routes = {
  ...tracing,
  ...signedIn({
    ...content,
    ...users,
  }),
};
