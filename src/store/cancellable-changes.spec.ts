import { TestBed } from '@angular/core/testing';
import { TOKEN_CALLBACK } from '@kavo/core/sign-in/access-token';
import { defer, noop, of, Subject } from 'rxjs';
import { CancellableChanges } from './cancellable-changes.service';
import { startStore } from './store.fixture';

it('asks the server for nothing that was cancelled while it waited for a token', () => {
  const token$ = new Subject<string>();
  startStore([{ provide: TOKEN_CALLBACK, useValue: () => token$ }]);
  const changes = TestBed.inject(CancellableChanges);
  const asked: string[] = [];
  const remove = (name: string) => {
    const params = { name };
    const cancelled$ = new Subject<void>();
    const request = defer(() => of(asked.push(name)));
    const send = () => changes.tryWhileWanted(params, request).subscribe({ error: noop });
    changes.send(params, cancelled$, send).subscribe();
    return cancelled$;
  };
  remove('ben').next();
  remove('carla');
  token$.next('token');
  expect(asked).toEqual(['carla']);
});
