import { HttpEventType, HttpHandler } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { type Provider } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { EMPTY, firstValueFrom } from 'rxjs';
import { CORE_API_BASE_PATH } from './core-api-base-path';
import { CoreApiConfiguration } from './core-api-configuration';
import { CoreApiService } from './core-api.service';

class ParcelsApiService extends CoreApiService {
  readonly getParcel = this.operation<[ownerId: string, parcelId: string], { weight: number }>(
    'GET /api/v1/parcels/{ownerId}/@me/{parcelId:string}',
  );
  readonly findParcels = this.operation<
    [count: unknown, filter?: unknown, tags?: string[], urgent?: boolean],
    unknown
  >('GET /api/v1/parcels', { query: ['filter?', 'count', 'tags*', 'urgent?'] });
  readonly sendParcel = this.operation<[parcelId: string, parcel: object | null, express?: boolean], unknown>(
    'PUT /api/v1/parcels/{parcelId}',
    { body: 'parcelCoreApiModel', headers: ['kavo-express?'] },
  );
  readonly praiseParcel = this.operation<[parcelId: string, body?: unknown], unknown>(
    'POST /api/v1/parcels/{parcelId}/praise',
    { body: 'body?', accept: [] },
  );
  readonly estimate = this.operation<[parcel: object], unknown>('POST /api/v1/parcels/estimates', {
    question: 'parcelCoreApiModel',
  });
}

function setUp(...providers: Provider[]) {
  TestBed.configureTestingModule({ providers: [provideHttpClientTesting(), ...providers] });
  const backEnd = TestBed.inject(HttpTestingController);
  return {
    api: TestBed.runInInjectionContext(() => new ParcelsApiService()),
    backEnd,
    sentRequest: () => backEnd.expectOne(() => true).request,
  };
}

describe('CoreApiService', () => {
  it('encodes what has a meaning in an address, and nothing of the fixed path', () => {
    const { api, sentRequest } = setUp();
    api.getParcel('a/b?c#d é', '').subscribe();
    expect(sentRequest().urlWithParams).toBe('/api/v1/parcels/a%2Fb%3Fc%23d%20%C3%A9/@me/');

    api.findParcels("/:@+=&,;?# -_.!~*'()").subscribe();
    expect(sentRequest().urlWithParams).toBe(
      "/api/v1/parcels?count=%2F%3A%40%2B%3D%26%2C%3B%3F%23%20-_.!~*'()",
    );
  });

  it.each<[Parameters<ParcelsApiService['findParcels']>, string]>([
    [[0, 'x', ['b', 'a'], false], '?filter=x&count=0&tags=b&tags=a&urgent=false'],
    [[20, null, []], '?count=20'],
    [[20, { a: 1, b: { c: [2, 3], d: undefined } }], '?a=1&b.c=2&b.c=3&count=20'],
    [[new Date('2024-05-31T23:30:00Z')], '?count=2024-05-31'],
  ])('writes the query of %j in the order of the API', (args, query) => {
    const { api, sentRequest } = setUp();
    api.findParcels(...args).subscribe();
    expect(sentRequest().urlWithParams).toBe(`/api/v1/parcels${query}`);
  });

  it('asks for JSON and tells the form of a body, whether or not there is one', () => {
    const { api, sentRequest } = setUp();
    const headersAndBody = () => {
      const { headers, body } = sentRequest();
      return [...headers.keys().map((name) => `${name}: ${headers.get(name)}`), body];
    };
    api.getParcel('a', 'b').subscribe();
    expect(headersAndBody()).toEqual(['Accept: application/json', null]);

    api.sendParcel('a', []).subscribe();
    expect(headersAndBody()).toEqual(['Accept: application/json', 'Content-Type: application/json', []]);

    api.sendParcel('a', {}, false).subscribe();
    expect(headersAndBody()).toContain('kavo-express: false');

    api.praiseParcel('a').subscribe();
    expect(headersAndBody()).toEqual(['Content-Type: application/json', null]);
  });

  it.each([
    [undefined, 'json'],
    ['application/problem+JSON ; charset=utf-8', 'json'],
    ['text/plain', 'text'],
    ['application/pdf', 'blob'],
  ])('reads an answer that is asked for as %s as %s', (httpHeaderAccept, responseType) => {
    const { api, sentRequest } = setUp();
    api.getParcel('a', 'b', 'body', false, { httpHeaderAccept }).subscribe();
    expect(sentRequest().responseType).toBe(responseType);
  });

  it('sends nothing before it is subscribed to, and one request for every subscription', () => {
    const { api, backEnd } = setUp();
    const parcel = api.getParcel('a', 'b');
    backEnd.verify();
    parcel.subscribe();
    parcel.subscribe();
    expect(backEnd.match(() => true)).toHaveLength(2);
  });

  it('yields the body, the whole response or all events, as the caller wants to observe', () => {
    const { api, backEnd } = setUp();
    const seen: unknown[] = [];
    api.praiseParcel('a').subscribe((body) => seen.push(body));
    api.praiseParcel('a', undefined, 'response').subscribe(({ status }) => seen.push(status));
    api.praiseParcel('a', undefined, 'events', true).subscribe(({ type }) => seen.push(type));

    const requests = backEnd.match(() => true);
    expect(requests.map(({ request }) => request.reportProgress)).toEqual([false, false, true]);
    requests.forEach((request) => request.flush(null, { status: 202, statusText: 'Accepted' }));
    expect(seen).toEqual([HttpEventType.Sent, null, 202, HttpEventType.Response]);
  });

  it('fails where a change gets no answer, as when the server goes down for maintenance', async () => {
    const { api } = setUp({ provide: HttpHandler, useValue: { handle: () => EMPTY } });
    await expect(firstValueFrom(api.getParcel('a', 'b'), { defaultValue: 'nothing' })).resolves.toBe(
      'nothing',
    );
    await expect(firstValueFrom(api.praiseParcel('a'), { defaultValue: 'nothing' })).rejects.toThrow();
  });

  it('ends a change that gets no answer, and leaves it to whoever asks how long to wait', () => {
    const { api, sentRequest } = setUp();
    api.praiseParcel('a').subscribe();
    expect(sentRequest().timeout).toBeGreaterThan(60_000);
    api.getParcel('a', 'b').subscribe();
    expect(sentRequest().timeout).toBeUndefined();
    api.estimate({ weight: 2 }).subscribe();
    expect(sentRequest()).toMatchObject({ body: { weight: 2 }, timeout: undefined });
  });

  it('refuses a call at once that lacks a required argument or gives a list for a single value', () => {
    const { api, backEnd } = setUp();
    const missing = null as unknown as string;
    expect(() => api.sendParcel(missing, null)).toThrow(
      'Required parameter parcelId was null or undefined when calling sendParcel.',
    );
    expect(() => api.sendParcel('a', null)).toThrow('Required parameter parcelCoreApiModel was null');
    expect(() => api.findParcels(20, ['x'])).toThrow('key may not be null if value is not object or array');
    expect(() => api.findParcels([new Date()])).toThrow('key may not be null if value is Date');
    backEnd.verify();
  });

  it('takes the base path of the configuration before the one that is provided for all', () => {
    const { api, sentRequest } = setUp(
      { provide: CORE_API_BASE_PATH, useValue: ['https://first.example', 'https://second.example'] },
      {
        provide: CoreApiConfiguration,
        useFactory: () => new CoreApiConfiguration({ withCredentials: true }),
      },
    );
    api.getParcel('a', 'b').subscribe();
    expect(sentRequest()).toMatchObject({
      url: 'https://first.example/api/v1/parcels/a/@me/b',
      withCredentials: true,
    });
  });
});
