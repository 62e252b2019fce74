import { type HttpContext, type HttpEvent, type HttpResponse } from '@angular/common/http';
import { type Observable } from 'rxjs';

export interface CoreApiCallOptions {
  /** Asks for another form of the answer than the operation would. */
  httpHeaderAccept?: string;
  context?: HttpContext;
}

/** What the stream of a call yields, by what the caller wants to observe. */
interface Observed<Answer> {
  body: Answer;
  response: HttpResponse<Answer>;
  events: HttpEvent<Answer>;
}

type Observe = keyof Observed<unknown>;

/** What every operation takes after its own arguments. */
export type CommonArguments<Choice extends Observe = Observe> = [
  observe?: Choice,
  reportProgress?: boolean,
  options?: CoreApiCallOptions,
];

/** One request of the API: what it takes and what the server answers. */
export type Operation<Arguments extends unknown[], Answer> = <Choice extends Observe = 'body'>(
  ...args: [...Arguments, ...CommonArguments<Choice>]
) => Observable<Observed<Answer>[Choice]>;

/** Forms in which the server answers. */
export const JSON_ONLY = ['application/json'];
export const JSON_OR_TEXT = ['application/json', 'text/plain'];

/**
 * Where the arguments go that the path does not name. A name alone is required, `name?` may be absent and
 * `name*` is a list of any length.
 */
export interface OperationParameters {
  /** In the order of the query. */
  query?: readonly string[];
  headers?: readonly string[];
  body?: string;
  /** In place of `body` where it only asks: nothing changes on the server, and the answer may take its time. */
  question?: string;
  accept?: readonly string[];
}
