import { inject, InjectionToken, Injector, type Provider, type Type } from '@angular/core';
import { type Action, type ActionCreator } from '@ngrx/store';
import { type Observable } from 'rxjs';

/** What the screen shows of a write before the server has it. */
export interface ChangedRecord {
  id: string;
  fields: readonly string[];
}

/** What the server has made of a creation, and the id that the client had given it. */
interface CreatedRecord {
  id: string;
  clientMessageId?: string;
}

/** The created records that an action tells of. */
type ReadCreated = (action: Action) => readonly CreatedRecord[];

/** How a write that the user already sees as done reaches the server, and what becomes of it. */
export interface OptimisticHandlerConfig<Payload extends object, Api, Answer> {
  submitCreator: ActionCreator<string, (payload: Payload) => Payload & Action>;
  /**
   * The thing that it is about, such as `chat:` and its id. What is written about one thing goes out in the order in which
   * it was written; writes about different things do not wait for each other.
   */
  subject: (payload: Payload) => string;
  /** Answers that do not know of the write yet leave these fields alone. */
  changes?: (payload: Payload) => ChangedRecord;
  /** The service that sends the request, or what loads its code. */
  apiDependency: Type<Api> | { load: () => Promise<Type<Api>> };
  request: (payload: Payload, api: Api) => Observable<Answer>;
  /** An answer without a body confirms nothing. */
  onSuccess?: (payload: Payload, answer: NonNullable<Answer>) => Action;
  /** The id that the server gave to what was created: writes behind it may still mean the client's. */
  createdId?: (answer: NonNullable<Answer>) => string;
  /** Live messages and lists that may tell of the new record before its answer comes, or although that got lost. */
  createdBy?: readonly ReadCreated[];
  /** It takes something away. Where the server answers that this is gone already, it has succeeded. */
  isRemoval?: boolean;
  /** What somebody has written. Refused by the server, it is kept until it stands in a field again. */
  text?: (payload: Payload) => string;
  onFailure: (payload: Payload, error: unknown) => Action;
}

/** The same without its types and with its service, as the queue works with it. */
export interface OptimisticHandler {
  type: string;
  subject: (payload: object) => string;
  changes?: (payload: object) => ChangedRecord;
  /** Gives what sends the request. */
  prepare: () => Promise<(payload: object) => Observable<unknown>>;
  onSuccess?: (payload: object, answer: unknown) => Action;
  createdId?: (answer: unknown) => string;
  createdBy?: readonly ReadCreated[];
  isRemoval?: boolean;
  text?: (payload: object) => string;
  onFailure: (payload: object, error: unknown) => Action;
}

/** Reads created records from the live message or the loaded page that tells of them. */
export const whenTold =
  <Payload extends object>(
    creator: ActionCreator<string, (payload: Payload) => Payload & Action>,
    read: (payload: Payload) => readonly CreatedRecord[],
  ): ReadCreated =>
  (action) =>
    action.type === creator.type ? read(action as Payload & Action) : [];

export const OPTIMISTIC_HANDLER_REGISTRATION = new InjectionToken<OptimisticHandler[]>(
  'optimistic handler registration',
);

/** Registers a kind of write at the start of the app, or what an earlier page left unsent would wait for its screen. */
export function provideOptimisticHandler<Payload extends object, Api, Answer>({
  submitCreator,
  apiDependency,
  request,
  ...config
}: OptimisticHandlerConfig<Payload, Api, Answer>): Provider {
  return {
    provide: OPTIMISTIC_HANDLER_REGISTRATION,
    multi: true,
    useFactory: () => {
      const injector = inject(Injector);
      return {
        ...config,
        type: submitCreator.type,
        prepare: async () => {
          const api = injector.get('load' in apiDependency ? await apiDependency.load() : apiDependency);
          return (payload: object) => request(payload as Payload, api);
        },
      };
    },
  };
}
