import { Injectable } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { readLate } from './register-late';
import { latest } from './store.fixture';

@Injectable({ providedIn: 'root' })
class Unread {
  readonly count$ = of(3);
}

it('a count of a slice that comes late is shown, also when its code could not be fetched at first', async () => {
  const load = vi.fn().mockRejectedValueOnce(new TypeError('Failed to fetch')).mockResolvedValue(Unread);
  const count$ = TestBed.runInInjectionContext(() =>
    readLate<Unread, number>(load, (unread) => unread.count$, 0),
  );
  const count = latest(count$);
  expect(count()).toBe(0);
  await vi.waitFor(() => expect(count()).toBe(3), { timeout: 4000 });
});
