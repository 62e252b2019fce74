import { AsyncPipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { type User } from '@kavo/model/users/user';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { BehaviorSubject } from 'rxjs';
import { SelectUserPipe } from './select-user.pipe';

@Component({
  imports: [AsyncPipe, SelectUserPipe],
  template: `{{ (id() | selectUser | async)?.status ?? 'unknown' }}`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class Example {
  readonly id = signal('a');
}

it('follows a user, and another one as soon as the id changes', async () => {
  const users = {
    a: new BehaviorSubject<User | undefined>(undefined),
    b: new BehaviorSubject<User | undefined>({ id: 'b', status: 'deleted' }),
  };
  const getUserById = vi.fn((id: 'a' | 'b') => users[id]);
  TestBed.configureTestingModule({ providers: [{ provide: UsersFacade, useValue: { getUserById } }] });
  const example = TestBed.createComponent(Example);
  const text = async () => {
    await example.whenStable();
    return (example.nativeElement as HTMLElement).textContent;
  };

  expect(await text()).toBe('unknown');
  users.a.next({ id: 'a', status: 'deleted' });
  expect(await text()).toBe('deleted');
  users.a.next(undefined);
  expect(await text()).toBe('unknown');
  expect(getUserById).toHaveBeenCalledOnce();
  example.componentInstance.id.set('b');
  expect(await text()).toBe('deleted');
});
