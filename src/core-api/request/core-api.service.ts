import { HttpClient, HttpContext, HttpHeaders, HttpParams } from '@angular/common/http';
import { inject } from '@angular/core';
import { throwIfEmpty } from 'rxjs';
import { addToHttpParams } from './add-to-http-params';
import { CORE_API_BASE_PATH } from './core-api-base-path';
import { CoreApiConfiguration } from './core-api-configuration';
import { CoreApiParameterCodec } from './core-api-parameter-codec';
import { JSON_ONLY, type CommonArguments, type Operation, type OperationParameters } from './operation';

type Endpoint = `${'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE'} /api/${string}`;

type Values = Record<string, unknown>;

/** `{id}` or, for a value that is no UUID, `{id:type}`. */
const PATH_PARAMETER = /\{(\w+)(?::(\w+))?\}/g;

/**
 * In milliseconds: a lost connection may never say so, and somebody waits for the dialog. Most gateways give their server a
 * minute, and what they answer then tells more. Whoever asks decides alone how long to wait.
 */
const LONGEST_CHANGE = 75_000;

const isRequired = (parameter: string) => !/[?*]$/.test(parameter);
const isList = (parameter: string) => parameter.endsWith('*');
const nameOf = (parameter: string) => parameter.replace(/[?*]$/, '');

/** One area of the REST API. A service says what its operations take and answer; the requests are made here. */
export abstract class CoreApiService {
  readonly defaultHeaders = new HttpHeaders();
  readonly configuration = inject(CoreApiConfiguration, { optional: true }) ?? new CoreApiConfiguration();
  readonly encoder = this.configuration.encoder ?? new CoreApiParameterCodec();

  private readonly http = inject(HttpClient);

  constructor() {
    this.configuration.basePath ??= [inject(CORE_API_BASE_PATH)].flat()[0] ?? 'http://localhost';
  }

  /**
   * Makes the operation of an endpoint, to be held by a field of the operation's name. The arguments come in the
   * order path, query, headers and body, but the optional ones after all others.
   */
  protected operation<Arguments extends unknown[], Answer>(
    endpoint: Endpoint,
    { query = [], headers = [], question, body = question, accept = JSON_ONLY }: OperationParameters = {},
  ): Operation<Arguments, Answer> {
    const [method = '', path = ''] = endpoint.split(' ');
    const inPath = Array.from(path.matchAll(PATH_PARAMETER), ([, name = '']) => name);
    const parameters = [...inPath, ...query, ...headers, ...(body ? [body] : [])];
    const required = parameters.filter(isRequired);
    const names = [...required, ...parameters.filter((parameter) => !isRequired(parameter)).map(nameOf)];

    const call = (...args: unknown[]) => {
      const missing = required.find((_, index) => args[index] == null);
      if (missing) {
        const [operation] = Object.entries(this).find(([, field]) => field === call) ?? [];
        throw new Error(`Required parameter ${missing} was null or undefined when calling ${operation}.`);
      }
      const values = Object.fromEntries(names.map((name, index) => [name, args[index]]));
      const [observe, reportProgress = false, options = {}] = args.slice(names.length) as CommonArguments;
      const accepted = options.httpHeaderAccept ?? this.configuration.selectHeaderAccept(accept);

      const answer = this.http.request(method, this.urlOf(path, values), {
        params: this.paramsOf(query, values),
        headers: this.headersOf({
          ...Object.fromEntries(headers.map(nameOf).map((name) => [name, values[name]])),
          Accept: accepted,
          'Content-Type': body && this.configuration.selectHeaderContentType(JSON_ONLY),
        }),
        body: body && values[nameOf(body)],
        responseType: this.responseTypeOf(accepted),
        withCredentials: this.configuration.withCredentials,
        context: options.context ?? new HttpContext(),
        observe,
        reportProgress,
        timeout: method === 'GET' || question ? undefined : LONGEST_CHANGE,
      });
      // The server goes down for maintenance: what nobody has confirmed is not done.
      return method === 'GET' ? answer : answer.pipe(throwIfEmpty());
    };
    return call;
  }

  private urlOf(path: string, values: Values): string {
    const { basePath, encodeParam } = this.configuration;
    const filledPath = path.replace(PATH_PARAMETER, (_, name: string, dataType?: string) =>
      encodeParam({
        name,
        value: values[name],
        in: 'path',
        style: 'simple',
        explode: false,
        dataType: dataType ?? 'string',
        dataFormat: dataType ? undefined : 'uuid',
      }),
    );
    return `${basePath}${filledPath}`;
  }

  private paramsOf(query: readonly string[], values: Values): HttpParams {
    let params = new HttpParams({ encoder: this.encoder });
    for (const parameter of query) {
      const name = nameOf(parameter);
      for (const value of isList(parameter) ? ((values[name] as unknown[] | null) ?? []) : [values[name]]) {
        params = addToHttpParams(params, value, name);
      }
    }
    return params;
  }

  private headersOf(values: Values): HttpHeaders {
    return Object.entries(values).reduce(
      (headers, [name, value]) => (value == null ? headers : headers.set(name, String(value))),
      this.defaultHeaders,
    );
  }

  private responseTypeOf(accept: string | undefined): 'json' | 'text' | 'blob' {
    if (accept?.startsWith('text')) {
      return 'text';
    }
    return !accept || this.configuration.isJsonMime(accept) ? 'json' : 'blob';
  }
}
