import { ChangeDetectionStrategy, Component, type Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideStore } from '@ngrx/store';
import { firstValueFrom } from 'rxjs';
import { DialogReference, type OpenDialog } from './dialog-reference';
import { DialogService } from './dialog.service';
import { Layers } from './layers';

@Component({ selector: 'kavo-test', template: 'Page', changeDetection: ChangeDetectionStrategy.OnPush })
class Page {}

it('whoever clicks twice gets one dialog, whichever click gets its code first', async () => {
  TestBed.configureTestingModule({ providers: [provideStore()] });
  const dialogs = TestBed.inject(DialogService);
  const arrivals: ((page: Type<Page>) => void)[] = [];
  const click = () => dialogs.modal(() => new Promise<Type<Page>>((arrive) => arrivals.push(arrive)));

  const [first, second] = [click(), click()];
  arrivals[1]?.(Page);
  await firstValueFrom(second.afterOpened());
  arrivals[0]?.(Page);
  await firstValueFrom(first.afterClosed());
  expect(dialogs.openDialogs).toEqual([second]);
  expect(document.querySelectorAll('kavo-test')).toHaveLength(1);

  // A page may well lead to another one of its kind.
  const next = click();
  arrivals[2]?.(Page);
  await firstValueFrom(next.afterOpened());
  expect(dialogs.openDialogs).toEqual([second, next]);
  expect(await TestBed.inject(Layers).leaveAll()).toBe(true);
  expect(dialogs.openDialogs).toEqual([]);
});

it('a double click and a held key do nothing to what has come since they began', () => {
  TestBed.configureTestingModule({ providers: [provideStore()] });
  const layers = TestBed.inject(Layers);
  const common = { bubbles: true, cancelable: true };
  let now = 0;
  const clickAfter = (pause: number, target: Element = document.body) => {
    // As phones count.
    const click = new MouseEvent('click', { ...common, detail: 1 });
    Object.defineProperty(click, 'timeStamp', { value: (now += pause) });
    return target.dispatchEvent(click) ? 'done' : 'ignored';
  };
  const click = (target?: Element) => clickAfter(1000, target);
  const clickAgain = (target?: Element) => clickAfter(200, target);
  const press = (repeat: boolean, target: Element = document.body) =>
    target.dispatchEvent(new KeyboardEvent('keydown', { ...common, key: 'Enter', repeat }))
      ? 'done'
      : 'ignored';

  click();
  history.pushState(null, '', '/next');
  expect([clickAgain(), clickAgain(), click(), clickAgain()]).toEqual(['ignored', 'ignored', 'done', 'done']);

  const put = (className: string) => {
    document.body.innerHTML = `<button class="${className}"></button>`;
    return document.body.firstElementChild!;
  };
  click(put('step-back'));
  history.pushState(null, '', '/before');
  expect(clickAgain(put('step-back'))).toBe('done');
  history.pushState(null, '', '/first');
  expect(clickAgain()).toBe('ignored');

  const menu = new DialogReference();
  click();
  layers.add(menu);
  expect(clickAgain(put('cdk-overlay-transparent-backdrop'))).toBe('ignored');
  click(put('cdk-overlay-transparent-backdrop'));
  menu.close();
  expect(clickAgain()).toBe('done');

  press(false);
  const question = new DialogReference();
  layers.add(question);
  expect([press(true), press(true), press(false), press(true)]).toEqual([
    'ignored',
    'ignored',
    'done',
    'done',
  ]);
  question.close();

  press(false);
  const field = put('field');
  expect([press(true, field), press(false, field), press(true, field)]).toEqual(['ignored', 'done', 'done']);
});

it('a dialog whose code comes late opens on the page where somebody has asked for it, a message on every page', async () => {
  TestBed.configureTestingModule({ providers: [provideStore()] });
  const dialogs = TestBed.inject(DialogService);
  let arrive: (page: Type<Page>) => void = () => undefined;
  const code = new Promise<Type<Page>>((resolve) => (arrive = resolve));
  const open = () => dialogs.modal(() => code);

  const message = open();
  const asked: OpenDialog[] = [];
  document.body.addEventListener('click', () => asked.push(open()), { once: true });
  document.body.click();
  document.body.click();
  history.pushState(null, '', '/elsewhere');
  arrive(Page);
  await firstValueFrom(message.afterOpened());
  await firstValueFrom(asked[0]!.afterClosed());
  expect(dialogs.openDialogs).toEqual([message]);
  await TestBed.inject(Layers).leaveAll();
});
