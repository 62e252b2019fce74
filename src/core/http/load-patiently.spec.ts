import { HttpErrorResponse } from '@angular/common/http';
import { defer, map, Observable, of, throwError, timer } from 'rxjs';
import { loadPatiently, untilAnswered } from './load-patiently';

describe('loadPatiently', () => {
  beforeEach(() => {
    vi.useFakeTimers({ now: 0 });
    vi.spyOn(Math, 'random').mockReturnValue(0);
  });
  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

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

  it('leaves an answer that is only slow its time', () => {
    const heard: unknown[] = [];
    loadPatiently(timer(25_000).pipe(map(() => 'list')), () => 'trouble').subscribe((what) =>
      heard.push(what),
    );
    vi.advanceTimersByTime(60_000);
    expect(heard).toEqual(['list']);
  });

  it.each([
    {
      what: 'what somebody may wait for twice a minute',
      load: (request: Observable<never>) => loadPatiently(request, () => 'trouble'),
      longest: 20_000,
    },
    {
      what: 'all else once',
      load: (request: Observable<never>) => request.pipe(untilAnswered()),
      longest: 40_000,
    },
  ])('asks an ailing server soon, then less often, at moments of its own: $what', ({ load, longest }) => {
    const waitsWith = (chance: number) => {
      vi.spyOn(Math, 'random').mockReturnValue(chance);
      const tries: number[] = [];
      const request = defer(() => {
        tries.push(Date.now());
        return throwError(() => new HttpErrorResponse({ status: 502 }));
      });
      const loading = load(request).subscribe();
      vi.advanceTimersByTime(600_000);
      loading.unsubscribe();
      return tries.slice(1).map((time, index) => Math.round(time - tries[index]!));
    };
    const [early, late] = [waitsWith(0), waitsWith(1)];
    expect([early[0], early.at(-1)]).toEqual([300, longest]);
    expect([late[0], late.at(-1)]).toEqual([450, 1.5 * longest]);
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
    expect(heard).toEqual([30]);
    expect(aborted.slice(0, -1).map((end, index) => Math.round(end - sent[index]!))).toEqual([
      30, 60, 120, 240, 240,
    ]);
  });
});
