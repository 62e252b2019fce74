import { inject, Injectable } from '@angular/core';
import { RefusedDrafts } from '@kavo/core/drafts/refused-drafts.service';
import { type CalendarEvent } from '@kavo/model/calendar/calendar-event';
import { CalendarFacade } from '@kavo/store/calendar/calendar.facade';
import { type OpenDialog } from '@kavo/ui/dialogs/dialog-reference';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { firstValueFrom } from 'rxjs';
import { type EditEventDialogData } from './calendar-edit-event.component';
import { eventDraftIdentity, toEventDraft } from './event-draft';

/** Opens the dialogs in which appointments are written. */
@Injectable({ providedIn: 'root' })
export class EventEditors {
  private readonly dialogs = inject(DialogService);
  private readonly calendar = inject(CalendarFacade);
  private readonly refused = inject(RefusedDrafts);

  /** For the day that is given, or today. */
  create(date: Date | null): OpenDialog {
    return this.dialogs.modal(async () => {
      const code = import('./calendar-create-event.component');
      await this.takeBackRefused();
      return (await code).CalendarCreateEventComponent;
    }, date);
  }

  edit(event: CalendarEvent): OpenDialog {
    return this.dialogs.modal(
      () => import('./calendar-edit-event.component').then((m) => m.CalendarEditEventComponent),
      { event } satisfies EditEventDialogData,
    );
  }

  private async takeBackRefused(): Promise<void> {
    const [refused] = await firstValueFrom(this.calendar.refusedEvents$);
    if (refused) {
      const { clientMessageId, authorId, event } = refused;
      await this.refused.giveBack(clientMessageId, eventDraftIdentity(authorId), toEventDraft(event));
    }
  }
}
