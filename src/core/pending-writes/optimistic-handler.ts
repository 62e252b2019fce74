import { inject, InjectionToken, type Provider, type Type } from '@angular/core';
import { type Action, type ActionCreator } from '@ngrx/store';
import { type Observable } from 'rxjs';

/** How a write that the user already sees as done reaches the server, and what becomes of it. */
export interface OptimisticHandlerConfig<Payload extends object, Api, Answer> {
  submitCreator: ActionCreator<string, (payload: Payload) => Payload & Action>;
  /** The service that sends the request. */
  apiDependency: Type<Api>;
  request: (payload: Payload, api: Api) => Observable<Answer>;
  /** An answer without a body confirms nothing. */
  onSuccess?: (payload: Payload, answer: NonNullable<Answer>) => Action;
  onFailure: (payload: Payload, error: unknown) => Action;
}

/** The same without its types and with its service, as the queue works with it. */
export interface OptimisticHandler {
  type: string;
  do: (payload: object) => Observable<unknown>;
  onSuccess?: (payload: object, answer: unknown) => Action;
  onFailure: (payload: object, error: unknown) => Action;
}

export const OPTIMISTIC_HANDLER_REGISTRATION = new InjectionToken<OptimisticHandler[]>(
  'optimistic handler registration',
);

/** Registers a kind of write at the start of the app, or what an earlier page left unsent would wait for its screen. */
export function provideOptimisticHandler<Payload extends object, Api, Answer>(
  config: OptimisticHandlerConfig<Payload, Api, Answer>,
): Provider {
  return {
    provide: OPTIMISTIC_HANDLER_REGISTRATION,
    multi: true,
    useFactory: () => {
      const api = inject(config.apiDependency);
      return {
        ...config,
        type: config.submitCreator.type,
        do: (payload: object) => config.request(payload as Payload, api),
      };
    },
  };
}
