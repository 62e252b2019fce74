import { TestBed } from '@angular/core/testing';
import { CatalogueTranslateModule } from '@kavo/translations/catalogue-translate.module';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { TasksDueDateDialogComponent } from './tasks-due-date-dialog.component';

afterEach(() => vi.useRealTimers());

it('a due date cannot be taken once its time has come', async () => {
  vi.useFakeTimers({ now: new Date(2026, 6, 20, 14, 19), toFake: ['Date'] });
  TestBed.configureTestingModule({
    imports: [CatalogueTranslateModule],
    providers: [
      { provide: DialogReference, useValue: new DialogReference() },
      { provide: DIALOG_DATA, useValue: { date: new Date(2026, 6, 20), time: '14:20' } },
    ],
  });
  const fixture = TestBed.createComponent(TasksDueDateDialogComponent);
  const page = fixture.nativeElement as HTMLElement;
  const done = () => page.querySelector<HTMLButtonElement>('.btn');
  await fixture.whenStable();
  expect(done()?.disabled).toBe(false);

  // Nothing has told the page yet.
  vi.setSystemTime(new Date(2026, 6, 20, 14, 20));
  done()?.click();
  await fixture.whenStable();
  expect([done()?.disabled, page.querySelector('[role=alert]')?.textContent.trim()]).toEqual([
    true,
    'The due date is in the past!',
  ]);
});
