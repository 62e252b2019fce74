import {
  catchError,
  map,
  type MonoTypeOperatorFunction,
  of,
  type OperatorFunction,
  startWith,
  tap,
} from 'rxjs';

interface NotAsked {
  readonly tag: 'NotAsked';
}

interface Loading {
  readonly tag: 'Loading';
}

interface Success<T> {
  readonly tag: 'Success';
  readonly message: T;
}

interface Failure<E> {
  readonly tag: 'Failure';
  readonly message: E;
}

/** The state of one request as a screen shows it. */
export type RemoteData<T, E = unknown> = NotAsked | Loading | Success<T> | Failure<E>;

interface RemoteDataHandlers<T, E> {
  success?: (value: T) => void;
  failure?: (error: E) => void;
  loading?: () => void;
}

const success = <T>(message: T): Success<T> => ({ tag: 'Success', message });
const failure = <E>(message: E): Failure<E> => ({ tag: 'Failure', message });
const loading = (): Loading => ({ tag: 'Loading' });

export const RemoteData = {
  NotAsked: (): NotAsked => ({ tag: 'NotAsked' }),
  Loading: loading,
  Success: success,
  Failure: failure,
  isNotAsked: <T, E>(state: RemoteData<T, E>): state is NotAsked => state.tag === 'NotAsked',
  isLoading: <T, E>(state: RemoteData<T, E>): state is Loading => state.tag === 'Loading',
  isSuccess: <T, E>(state: RemoteData<T, E>): state is Success<T> => state.tag === 'Success',
  isFailure: <T, E>(state: RemoteData<T, E>): state is Failure<E> => state.tag === 'Failure',
  /** Follows a request from its start to its answer or failure, without ever failing itself. */
  pipe:
    <T>(): OperatorFunction<T, RemoteData<T>> =>
    (source) =>
      source.pipe(
        map((value): RemoteData<T> => success(value)),
        startWith(loading()),
        catchError((error: unknown) => of(failure(error))),
      ),
  streamOps: {
    tap: <T, E>(handlers: RemoteDataHandlers<T, E>): MonoTypeOperatorFunction<RemoteData<T, E>> =>
      tap((state) => {
        switch (state.tag) {
          case 'Success':
            return handlers.success?.(state.message);
          case 'Failure':
            return handlers.failure?.(state.message);
          case 'Loading':
            return handlers.loading?.();
        }
      }),
  },
};
