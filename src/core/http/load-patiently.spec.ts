import { HttpErrorResponse } from '@angular/common/http';
import { defer, Observable, of, throwError } from 'rxjs';
import { loadPatiently } from './load-patiently';

describe('loadPatiently', () => {
  beforeEach(() => void vi.useFakeTimers({ now: 0 }));
  afterEach(() => void vi.useRealTimers());

  /** Fails with the status until the server is back, and tells what was heard after which time. */
  function load(status: number, backAfter: number) {
    const heard: [number, string][] = [];
    const hear = (what: string) => heard.push([Math.floor(Date.now() / 1000), what]);
    const request = defer(() =>
      Date.now() < backAfter ? throwError(() => new HttpErrorResponse({ status })) : of('list'),
    );
    loadPatiently(request, () => 'trouble').subscribe({ next: hear, error: () => hear('refused') });
    vi.advanceTimersByTime(60_000);
    return heard.map(([, what]) => what).concat(String(heard[0]?.[0]));
  }

  it.each([
    ['says nothing of what passes soon', 502, 3000, ['list', '3']],
    ['says so once after ten seconds, and goes on', 500, 30_000, ['trouble', 'list', '10']],
    ['ends with a refusal', 403, 30_000, ['refused', '0']],
  ])('%s', (_, status, backAfter, heard) => {
    expect(load(status, backAfter)).toEqual(heard);
  });

  it('says so when no answer comes, and asks anew with more patience', () => {
    const seconds = () => Date.now() / 1000;
    const sent: number[] = [];
    const aborted: number[] = [];
    const heard: number[] = [];
    const request = new Observable(() => {
      sent.push(seconds());
      return () => aborted.push(seconds());
    });
    const loading = loadPatiently(request, () => 'trouble').subscribe(() => heard.push(seconds()));
    vi.advanceTimersByTime(700_000);
    loading.unsubscribe();
    expect(heard).toEqual([10]);
    expect(aborted.slice(0, -1).map((end, index) => end - sent[index]!)).toEqual([30, 60, 120, 240, 240]);
  });
});
