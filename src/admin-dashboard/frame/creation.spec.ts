import { createEnvironmentInjector, EnvironmentInjector, runInInjectionContext } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { Subject } from 'rxjs';
import { creation, CreationState } from './creation';

it('what is being created shows when its page is opened again, and what is refused comes back there', async () => {
  const state = new CreationState<string>();
  let answer = new Subject<string>();
  let dialog = new DialogReference<unknown, string>();
  const describe = vi.fn((_draft?: string) => (dialog = new DialogReference<unknown, string>()));
  const openPage = () => {
    const page = createEnvironmentInjector([], TestBed.inject(EnvironmentInjector));
    const things = runInInjectionContext(page, () =>
      creation(state, describe, () => (answer = new Subject<string>())),
    );
    return { page, things };
  };

  const left = openPage();
  left.things.start().subscribe();
  dialog.close('Night shift');
  left.page.destroy();
  const { things } = openPage();
  expect(things.isUnderWay()).toBe(true);

  answer.complete();
  await vi.waitFor(() => expect(things.isUnderWay()).toBe(false));
  expect(describe).toHaveBeenCalledTimes(1);
  const created = vi.fn();
  things.start().subscribe(created);
  expect(describe).toHaveBeenLastCalledWith('Night shift');

  // The page is still there, so that one sees it at once.
  dialog.close('Late shift');
  answer.complete();
  await vi.waitFor(() => expect(describe).toHaveBeenLastCalledWith('Late shift'));
  dialog.close('Early shift');
  answer.next('created');
  await vi.waitFor(() => expect(created).toHaveBeenCalledWith('created'));
  things.start().subscribe();
  expect(describe).toHaveBeenLastCalledWith(undefined);
});
