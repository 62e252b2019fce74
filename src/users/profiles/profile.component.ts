/*
 * Shows the dialog page for one person, whose id comes with the dialog data and stays the same
 * while the page is open. The user is read from the store as a signal, so the page follows later
 * changes; until there is one, it shows a spinner, or a retry once the store reports the user as
 * missing. Picture button, phone link, chat button and facts appear just for a normal user, while
 * the banner, avatar and name need no more than any user. The chat button either explains a
 * refusal or creates the private chat and opens its page.
 */
import { ChangeDetectionStrategy, Component, computed, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { MESSAGES_ROUTE_NAME } from '@kavo/core/navigation/navigation.service';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { isNormalUser, type NormalUser } from '@kavo/model/users/user';
import { callLink } from '@kavo/platform/addresses/call-link';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { refusalText } from '@kavo/store/chats/refusal-text';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { TextService } from '@kavo/translations/text.service';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DIALOG_DATA } from '@kavo/ui/dialogs/dialog-reference';
import { PageOpener } from '@kavo/ui/dialogs/page-opener';
import { LoadFailedComponent } from '@kavo/ui/feedback/load-failed.component';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { DialogPageComponent } from '@kavo/ui/frame/dialog-page.component';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { UserAvatarComponent } from '@kavo/ui/people/user-avatar.component';
import { UserNameComponent } from '@kavo/ui/people/user-name.component';
import { MediaGalleryService } from '@kavo/ui/viewers/gallery/media-gallery.service';
import { keepUserFresh } from './keep-user-fresh';
import { ProfileBannerComponent } from './profile-banner.component';
import { ProfileFactsComponent } from './profile-facts.component';

/**
 * The shape that ProfileService passes when it opens this dialog. The data is cast on arrival and
 * not checked by the compiler, so both places have to change together.
 */
interface ProfileData {
  userId: string;
  /**
   * Leads back to ProfileService.open, which also sends the signed-in user to their own profile.
   * As a callback it spares this component an import of the service that loads it.
   */
  openOther: (userId: string) => void;
}

/** Somebody else's profile, as it is now. */
@Component({
  selector: 'kavo-profile',
  imports: [
    DialogPageComponent,
    IconComponent,
    LoadFailedComponent,
    ProfileBannerComponent,
    ProfileFactsComponent,
    SpinnerComponent,
    TranslatePipe,
    UserAvatarComponent,
    UserNameComponent,
  ],
  template: `
    <kavo-dialog-page title="PROFILE.titleProfile">
      @if (user(); as user) {
        <kavo-profile-banner [userId]="user.id" (showProfile)="data.openOther($event)" />
        <header class="identity">
          @if (normalUser()?.avatar; as avatar) {
            <button
              type="button"
              class="picture"
              [attr.aria-label]="pictureName()"
              (click)="gallery.openSingle({ name: pictureName(), imgSrcSet: avatar.srcSet })"
            >
              <kavo-user-avatar size="xx-large" [user]="user" />
            </button>
          } @else {
            <kavo-user-avatar size="xx-large" [user]="user" />
          }
          <h2><kavo-user-name [user]="user" /></h2>
          @if (normalUser(); as person) {
            <div class="reach">
              @if (person.profile.phoneNumber; as number) {
                <a class="disc" [href]="callLink(number)" [attr.aria-label]="'PROFILE.call' | translate">
                  <kavo-icon name="call" />
                </a>
              }
              @if (isChatEnabled) {
                <button
                  type="button"
                  class="disc"
                  [class.restricted]="!person.canInteractWithThisUser"
                  [attr.aria-label]="'PROFILE.labelMessage' | translate"
                  (click)="goToChat(person)"
                >
                  <kavo-icon name="chat_bubble" />
                </button>
              }
            </div>
          }
        </header>
        @if (normalUser(); as person) {
          <kavo-profile-facts [profile]="person.profile" />
        }
      } @else if (isMissing()) {
        <kavo-load-failed (retry)="users.requestUser(data.userId)" />
      } @else {
        <kavo-spinner />
      }
    </kavo-dialog-page>
  `,
  styles: `
    .picture {
      border-radius: 50%;
    }

    .restricted {
      color: var(--gray-400);
    }

    kavo-spinner {
      margin: 64px auto;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProfileComponent {
  /**
   * Stands above the fields that read the user id, since field initializers run from top to
   * bottom.
   */
  protected readonly data = inject(DIALOG_DATA) as ProfileData;
  private readonly snackbars = inject(SnackbarService);
  private readonly pages = inject(PageOpener);
  private readonly chats = inject(ChatsFacade);
  private readonly destroyRef = inject(DestroyRef);
  private readonly texts = inject(TextService);
  protected readonly gallery = inject(MediaGalleryService);

  /**
   * Templates reach nothing but members of the class, so the imported function is handed on as a
   * field.
   */
  protected readonly callLink = callLink;
  /**
   * Read once when the dialog is created; a later change of the setting does not reach an open
   * profile.
   */
  protected readonly isChatEnabled = inject(RuntimeConfigService).chatEnabled;
  protected readonly users = inject(UsersFacade);
  /**
   * Undefined until the store emits somebody, which is what the template tests before it shows the
   * spinner or the retry.
   */
  protected readonly user = toSignal(this.users.getUserById(this.data.userId));
  /** Somebody who was mentioned may not be known here. */
  protected readonly isMissing = toSignal(this.users.isMissing(this.data.userId));
  /**
   * The user again, but undefined for whoever is not a normal user, so that the template can test
   * and narrow in one step.
   */
  protected readonly normalUser = computed(() => {
    // Kept in a constant because the type guard narrows a variable, not the result of calling the
    // signal twice.
    const user = this.user();
    return isNormalUser(user) ? user : undefined;
  });
  /**
   * Serves both as the spoken name of the picture button and as the title in the gallery. The name
   * may be undefined here, but the button that uses it exists just for a normal user with an
   * avatar.
   */
  protected readonly pictureName = computed(() =>
    this.texts.get('SPOKEN.avatarOf', { name: this.normalUser()?.displayName }),
  );

  constructor() {
    // Called in the constructor, so it runs once per opened dialog and inside an injection
    // context.
    keepUserFresh(this.data.userId);
  }

  protected goToChat(user: NormalUser): void {
    // The button is merely greyed for such a user and can still be clicked, so the check has to be
    // made here. It ends with a notice and sends no request.
    if (!user.canInteractWithThisUser) {
      this.snackbars.dispatchNeutral('CHAT.permissionDenied', { withTranslation: true });
      return;
    }
    // The DestroyRef is passed explicitly because a click handler runs outside an injection
    // context, where takeUntilDestroyed could not find it. Closing the profile before the answer
    // arrives ends the subscription, so nobody is taken to a chat after having left.
    this.chats
      .createPrivateChat(user)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: ({ id }) => void this.pages.open(`/${MESSAGES_ROUTE_NAME}/${id}`),
        // The server may still refuse although the flag on the user allowed it, for instance when
        // that flag is out of date. The message shown then depends on the error.
        error: (error: unknown) =>
          this.snackbars.dispatchError(refusalText(error, 'CHAT.permissionDenied'), {
            withTranslation: true,
          }),
      });
  }
}
