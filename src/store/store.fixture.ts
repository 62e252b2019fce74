/*
 * Sets up Angular's test bed with an NgRx store, a fake HTTP backend and the slices and effects
 * that a test passes in, and returns handles on them. A test dispatches or calls a facade, awaits
 * the request that follows and flushes its answer by hand. A second helper turns a stream into a
 * getter, so that expectations can read it synchronously.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { type EnvironmentProviders, type Provider } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { CORE_API_BASE_PATH } from '@kavo/core-api/request/core-api-base-path';
import { type RuntimeConfig, installRuntimeConfig } from '@kavo/core/runtime-config/runtime-config';
import { TOKEN_CALLBACK } from '@kavo/core/sign-in/access-token';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { realTimeFeature } from '@kavo/real-time/real-time.reducer';
import { provideEffects } from '@ngrx/effects';
import { provideState, provideStore, Store } from '@ngrx/store';
import { type Observable, of } from 'rxjs';

/** Slices with their effects, whose requests the test answers. */
export function startStore(
  providers: (Provider | EnvironmentProviders)[],
  config: Partial<RuntimeConfig> = {},
) {
  // Done before the first inject, so code that reads the configuration while it is being created
  // finds it.
  installRuntimeConfig(config as RuntimeConfig);
  // The caller's providers come last, so they win over a default for the same token.
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(),
      provideHttpClientTesting(),
      { provide: CORE_API_BASE_PATH, useValue: '' },
      provideStore(),
      provideState(realTimeFeature),
      provideEffects(),
      { provide: TOKEN_CALLBACK, useValue: () => of('token') },
      ...providers,
    ],
  });
  const http = TestBed.inject(HttpTestingController);
  const shown: string[] = [];
  TestBed.inject(SnackbarService).activeSnackbar$.subscribe((each) => each && shown.push(each.message));
  // expectOne throws while nothing matches, hence the retries in `request`. It also uses up its
  // match, so asking for the same path again waits for a new request.
  return {
    http,
    store: TestBed.inject(Store),
    /** The messages that the user saw. */
    shown,
    /** Waits until the request is made. */
    request: (method: string, path: string) =>
      vi.waitFor(() => http.expectOne((request) => request.method === method && request.url.includes(path))),
  };
}

/** The latest value of a stream. */
export function latest<Value>(stream: Observable<Value>): () => Value | undefined {
  // Stays undefined until the stream first emits.
  let value: Value | undefined;
  stream.subscribe((each) => (value = each));
  return () => value;
}
