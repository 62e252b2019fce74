/*
 * Hands a search request to the company's search on behalf of its sender.
 */
import { type SearchResultsDTO } from '../../../src/core-api/search/search.dto';
import { routes } from '../../http/routes';

export const searchRoutes = routes({
  'POST /api/v1/searches': ({ actor, body, company }): SearchResultsDTO =>
    company.searches.find(actor, body()),
});
