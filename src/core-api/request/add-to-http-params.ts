import { type HttpParams } from '@angular/common/http';

/** Adds a value under its name. A record or a list is taken apart, and its name is left out. */
export function addToHttpParams(params: HttpParams, value: unknown, key?: string): HttpParams {
  return addToHttpParamsRecursive(params, value, isComposite(value) ? undefined : key);
}

function addToHttpParamsRecursive(params: HttpParams, value: unknown, key?: string): HttpParams {
  if (value == null) {
    return params;
  }
  if (Array.isArray(value)) {
    return value.reduce((all, entry) => addToHttpParamsRecursive(all, entry, key), params);
  }
  if (isComposite(value)) {
    return Object.entries(value).reduce(
      (all, [field, entry]) => addToHttpParamsRecursive(all, entry, key ? `${key}.${field}` : field),
      params,
    );
  }
  if (!key) {
    throw new Error(
      `key may not be null if value is ${value instanceof Date ? 'Date' : 'not object or array'}`,
    );
  }
  return params.append(key, value instanceof Date ? value.toISOString().slice(0, 10) : (value as string));
}

function isComposite(value: unknown): value is object {
  return typeof value === 'object' && value !== null && !(value instanceof Date);
}
