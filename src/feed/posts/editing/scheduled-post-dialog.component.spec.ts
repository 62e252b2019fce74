import { TestBed } from '@angular/core/testing';
import { CatalogueTranslateModule } from '@kavo/translations/catalogue-translate.module';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { firstValueFrom } from 'rxjs';
import { ScheduledPostDialogComponent } from './scheduled-post-dialog.component';

describe('the time at which a post is to be published', () => {
  afterEach(() => vi.useRealTimers());

  async function open(now: Date, scheduledAt?: Date) {
    vi.useFakeTimers({ now, toFake: ['Date'] });
    const dialog = new DialogReference<unknown, Date>();
    TestBed.configureTestingModule({
      imports: [CatalogueTranslateModule],
      providers: [
        { provide: DialogReference, useValue: dialog },
        { provide: DIALOG_DATA, useValue: { scheduledAt } },
      ],
    });
    const fixture = TestBed.createComponent(ScheduledPostDialogComponent);
    await fixture.whenStable();
    const page = fixture.nativeElement as HTMLElement;
    const done = page.querySelector<HTMLButtonElement>('.btn');
    return { dialog, done, message: () => page.querySelector('[role=alert]')?.textContent.trim() };
  }

  it.each([
    ['in an hour', new Date(2026, 6, 20, 14, 20, 31), new Date(2026, 6, 20, 15, 20)],
    ['tomorrow, late in the evening', new Date(2026, 6, 20, 23, 10, 31), new Date(2026, 6, 21, 0, 10)],
  ])('is suggested: %s', async (_, now, expected) => {
    const { dialog, done } = await open(now);
    done?.click();
    expect(await firstValueFrom(dialog.afterClosed())).toEqual(expected);
  });

  it('is refused once it has passed', async () => {
    const { done, message } = await open(new Date(2026, 6, 20, 14, 20), new Date(2026, 6, 20, 14, 19));
    expect([done?.disabled, message()]).toEqual([true, 'This time is in the past!']);
  });
});
