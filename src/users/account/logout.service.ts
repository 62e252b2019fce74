import { inject, Injectable, signal } from '@angular/core';
import { isAllSaved } from '@kavo/core/navigation/hold-page';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { KeycloakFacade } from '@kavo/core/sign-in/keycloak.facade';
import { TextService } from '@kavo/translations/text.service';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { firstValueFrom } from 'rxjs';

/** In milliseconds. */
const TIME_TO_SEND = 5000;
const LONGEST_QUOTE = 60;
const MOST_QUOTES = 5;

const cutText = (text: string) => (text.length > LONGEST_QUOTE ? `${text.slice(0, LONGEST_QUOTE)}…` : text);

/** Signs the user out, wherever that is offered. What is still unsent would be lost. */
@Injectable({ providedIn: 'root' })
export class LogoutService {
  private readonly dialogs = inject(DialogService);
  private readonly keycloak = inject(KeycloakFacade);
  private readonly texts = inject(TextService);
  private readonly writes = inject(OptimisticContentHandlerService);

  /** What is left is being sent first. */
  readonly isSending = signal(false);

  async logout(): Promise<void> {
    if (this.isSending()) {
      return;
    }
    this.isSending.set(true);
    const isSaved = await isAllSaved(TIME_TO_SEND);
    // Only now: the draft of a post stays until that is published.
    const left = await this.writes.listLeft(isSaved ? TIME_TO_SEND : 0);
    this.isSending.set(false);
    if ((left.length === 0 && isSaved) || (await this.isLossAccepted(left))) {
      await this.keycloak.logout();
    }
  }

  private isLossAccepted(left: readonly (string | undefined)[]): Promise<boolean | undefined> {
    // A message may be nothing but a file.
    const texts = left.filter((text) => !!text?.trim()).map((text = '') => `"${cutText(text)}"`);
    const quoted = [...texts.slice(0, MOST_QUOTES), ...(texts.length > MOST_QUOTES ? ['…'] : [])].join(', ');
    return firstValueFrom(
      this.dialogs.confirm$({
        titleText: 'kavoWeb.account.unsent.title',
        contentText: texts.length
          ? this.texts.get('kavoWeb.account.unsent.texts', { texts: quoted })
          : 'kavoWeb.account.unsent.changes',
        confirmButtonText: 'HOME.MENU.logout',
      }),
      { defaultValue: undefined },
    );
  }
}
