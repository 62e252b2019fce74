import { TestBed } from '@angular/core/testing';
import { CatalogueTranslateModule } from '@kavo/translations/catalogue-translate.module';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { type DueDateSelection } from './due-date-selection';
import { TasksDueDateDialogComponent } from './tasks-due-date-dialog.component';

const now = (minute: number) => new Date(2026, 6, 20, 14, minute);

async function open(due: DueDateSelection) {
  vi.useFakeTimers({ now: now(19), toFake: ['Date'] });
  TestBed.configureTestingModule({
    imports: [CatalogueTranslateModule],
    providers: [
      { provide: DialogReference, useValue: new DialogReference() },
      { provide: DIALOG_DATA, useValue: due },
    ],
  });
  const fixture = TestBed.createComponent(TasksDueDateDialogComponent);
  const page = fixture.nativeElement as HTMLElement;
  const done = () => page.querySelector<HTMLButtonElement>('.btn');
  const look = async () => {
    await fixture.whenStable();
    return [done()?.disabled, page.querySelector('[role=alert]')?.textContent.trim()];
  };
  return { done, look };
}
const REFUSED = [true, 'The due date is in the past!'];

afterEach(() => vi.useRealTimers());

it('a due date cannot be taken once its time has come', async () => {
  const { done, look } = await open({ date: new Date(2026, 6, 20), time: '14:20' });
  expect(await look()).toEqual([false, undefined]);

  // Nothing has told the page yet.
  vi.setSystemTime(now(20));
  done()?.click();
  expect(await look()).toEqual(REFUSED);
});

it('the day of a task that is overdue cannot be taken again', async () => {
  const { look } = await open({ date: new Date(2026, 6, 19), time: null });
  expect(await look()).toEqual(REFUSED);
});
