import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, NavigationStart, Router } from '@angular/router';
import { MESSAGES_ROUTE_NAME } from '@kavo/core/navigation/navigation.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { refusalText } from '@kavo/store/chats/refusal-text';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { type TextKey } from '@kavo/translations/text-key';
import { catchError, EMPTY, filter, map, type Observable, switchMap, takeUntil } from 'rxjs';

/** A link to the chat with somebody, which begins when there is none; it may bring a text for the composer. */
@Component({ selector: 'kavo-chat-with-me', template: '', changeDetection: ChangeDetectionStrategy.OnPush })
export class ChatWithMeComponent {
  private readonly chats = inject(ChatsFacade);
  private readonly users = inject(UsersFacade);
  private readonly snackbars = inject(SnackbarService);
  private readonly router = inject(Router);
  private readonly location = inject(Location);

  constructor() {
    const route = inject(ActivatedRoute);
    const isLeaving$ = this.router.events.pipe(filter((event) => event instanceof NavigationStart));
    route.paramMap
      .pipe(
        map((params) => params.get('userId') ?? ''),
        // Whoever opens something else meanwhile is not taken away from it.
        switchMap((userId) => this.findChat(userId).pipe(takeUntil(isLeaving$))),
        takeUntilDestroyed(),
      )
      .subscribe((chatId) => {
        // Back from the chat lies the inbox, not this link again.
        this.location.replaceState(MESSAGES_ROUTE_NAME);
        const text = route.snapshot.queryParamMap.get('text');
        void this.router.navigate([MESSAGES_ROUTE_NAME, chatId], { queryParams: text ? { text } : {} });
      });
  }

  private findChat(userId: string): Observable<string> {
    if (userId === currentActor.id) {
      return this.giveUp('CHAT.permissionDenied');
    }
    return this.users.getUserFromApi$(userId).pipe(
      switchMap((user) =>
        user
          ? this.chats.createPrivateChat(user).pipe(
              map(({ id }) => id),
              catchError((error: unknown) => this.giveUp(refusalText(error, 'CHAT.permissionDenied'))),
            )
          : this.giveUp('kavoConsole.host.currentUserErrorMessage'),
      ),
    );
  }

  private giveUp(reason: TextKey): Observable<never> {
    this.snackbars.dispatchError(reason, { withTranslation: true });
    void this.router.navigate([MESSAGES_ROUTE_NAME], { replaceUrl: true });
    return EMPTY;
  }
}
