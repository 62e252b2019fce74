/*
 * Answers a request for a summary with `summarize`, within the server itself.
 */
import { type SummarizeRequestDTO, type SummaryDTO } from '../../../src/core-api/assistant/assistant.dto';
import { refuseUnless } from '../../http/answer';
import { routes } from '../../http/routes';
import { summarize } from './summarize';

export const assistantRoutes = routes({
  'POST /api/v1/assistant/summarize': ({ body }): SummaryDTO => {
    const { text } = body<SummarizeRequestDTO>();
    // Absent, empty or blank text ends here, so `summarize` has something to work on.
    refuseUnless(text?.trim(), 400, 'There is no text');
    return { summary: summarize(text) };
  },
});
