import { HttpErrorResponse } from '@angular/common/http';
import { reportError } from './error-reporting';
import { withoutAddressDetails } from './without-address-details';

describe('reportError', () => {
  it.each([
    ['a text', 'plain', 'plain'],
    ['an error that the framework wrapped', { ngOriginalError: 'inner' }, 'inner'],
    [
      'an answer with a text',
      new HttpErrorResponse({ status: 500, error: 'no disk' }),
      'Server returned code 500 with body "no disk"',
    ],
    [
      'an answer without one',
      new HttpErrorResponse({ status: 404, url: '/x', error: {} }),
      'Http failure response for /x: 404 undefined',
    ],
    ['anything else', { some: 'record' }, 'Handled unknown error'],
  ])('writes %s to the console while reporting is off', (_, error, text) => {
    const log = vi.spyOn(console, 'error').mockReturnValue();
    reportError(error);
    expect(log).toHaveBeenCalledExactlyOnceWith(text);
  });
});

describe('withoutAddressDetails', () => {
  it('cuts queries and fragments off every address in a report, and nothing else', () => {
    const report = {
      message: 'GET https://acme.example/a/b?token=1#c failed. Really? See "/groups?x=1", #4',
      data: [{ to: '/newsfeed#state=s&code=c', count: 2 }],
    };
    expect(withoutAddressDetails(report)).toEqual({
      message: 'GET https://acme.example/a/b failed. Really? See "/groups", #4',
      data: [{ to: '/newsfeed', count: 2 }],
    });
  });

  it('bears a report that refers to itself', () => {
    const report: Record<string, unknown> = { url: '/a?b' };
    report['self'] = report;
    const stripped = withoutAddressDetails(report);
    expect(stripped['self']).toBe(stripped);
    expect(stripped['url']).toBe('/a');
  });
});
