/*
 * Hands both requests to the company's activities; the user is the actor of the request, not one
 * named in it.
 */
import { type ActivitiesPageDTO } from '../../../src/core-api/activities/activities.dto';
import { routes } from '../../http/routes';

export const activityRoutes = routes({
  'GET /api/v1/activities': ({ actor, query, company }): ActivitiesPageDTO =>
    company.activities.of(actor, query),
  'POST /api/v1/activities/last-seen': ({ actor, body, company }): void =>
    company.activities.markSeen(actor, body()),
});
