import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { type Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { type Observable } from 'rxjs';
import { ARGUMENTS, OPERATIONS } from './operations.fixture';

const BODY = [{ text: 'a & b' }];

const isBody = (name: string) => /^(body|requestBody|.+CoreApiModel)$/.test(name);

const operations = OPERATIONS.flatMap(([service, requests]) =>
  Object.entries(requests).map(([signature, request]) => {
    const [operation = '', ...names] = signature.match(/\w+\??/g) ?? [];
    const required = names.filter((name) => !name.endsWith('?'));
    const optional = names.filter((name) => name.endsWith('?')).map((name) => name.slice(0, -1));
    return { service, signature, operation, required, optional, request };
  }),
);

function call(service: Type<object>, operation: string, names: string[]): Observable<unknown> {
  const api = TestBed.inject(service) as Record<string, (...values: unknown[]) => Observable<unknown>>;
  return api[operation]!(...names.map((name) => (isBody(name) ? BODY : ARGUMENTS[name])));
}

function withoutQuery(request: string, names: string[]): string {
  const [address = '', query = ''] = request.split('?');
  const pairs = query.split('&').filter((pair) => !names.includes(pair.replace(/=.*/, '')));
  return [address, pairs.join('&')].filter(Boolean).join('?');
}

describe('Operations of the REST API', () => {
  let backEnd: HttpTestingController;

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    backEnd = TestBed.inject(HttpTestingController);
  });

  afterEach(() => backEnd.verify());

  function sentBy(answer: Observable<unknown>) {
    answer.subscribe();
    const { method, urlWithParams, headers, body, responseType } = backEnd.expectOne(() => true).request;
    return {
      request: `${method} ${urlWithParams}${headers.has('Accept') ? '' : ' without Accept'}`,
      headers: Object.fromEntries(headers.keys().map((name) => [name, headers.get(name)])),
      body,
      responseType,
    };
  }

  it('are all in the table', () => {
    for (const [service, requests] of OPERATIONS) {
      const members = Object.entries(TestBed.inject(service)).filter(
        ([, member]) => member instanceof Function,
      );
      const listed = Object.keys(requests).map((signature) => signature.replace(/\(.*/, ''));
      expect(members.map(([name]) => name).sort()).toEqual(listed.sort());
    }
  });

  it.each(operations)('$signature', ({ service, operation, required, optional, request }) => {
    const takesBody = [...required, ...optional].some(isBody);
    const expected = (names: string[]) => ({
      headers: {
        ...(!request.endsWith(' without Accept') && { Accept: 'application/json' }),
        ...(takesBody && { 'Content-Type': 'application/json' }),
        ...(names.includes('kavoPwa') && { 'kavo-pwa': 'false' }),
      },
      body: names.some(isBody) ? BODY : null,
      responseType: 'json',
    });

    const all = [...required, ...optional];
    expect(sentBy(call(service, operation, all))).toEqual({ request, ...expected(all) });
    expect(sentBy(call(service, operation, required))).toEqual({
      request: withoutQuery(request, optional),
      ...expected(required),
    });
  });

  it.each(operations.filter(({ required }) => required.length > 0))(
    '$signature names the first argument that is missing',
    ({ service, operation, required }) => {
      required.forEach((name, index) => {
        expect(() => call(service, operation, required.slice(0, index))).toThrow(
          `Required parameter ${name} was null or undefined when calling ${operation}.`,
        );
      });
    },
  );
});
