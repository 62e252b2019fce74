import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { MessageComponent } from '@kavo/content/messages/message.component';
import { messageOptions } from '@kavo/content/messages/message-options';
import { copyToClipboard } from '@kavo/core/native-shell/copy-to-clipboard';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type Comment } from '@kavo/model/comments/comment';
import { type ReactionType } from '@kavo/model/reactions';
import { CommentsFacade } from '@kavo/store/comments/comments.facade';
import { canTranslate } from '@kavo/store/translations/target-language';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { ProfileService } from '@kavo/users/profiles/profile.service';
import { filter } from 'rxjs';

/** One comment and what one can do with it. */
@Component({
  selector: 'kavo-comment',
  imports: [MessageComponent, TranslatePipe],
  template: `
    <kavo-message
      class="ends-run"
      showSenderName
      showSenderAvatar
      withAvatarGutter
      [id]="comment().id"
      [message]="comment()"
      [translatedMessage]="comment().translation"
      [showTranslateButton]="showTranslateButton()"
      [deletedPlaceholder]="'COMMENT.feed.deletedComment' | translate"
      [options]="options()"
      (optionChosen)="choose($event)"
      (openAuthorProfile)="profiles.open(comment().authorId)"
      (openProfile)="profiles.open($event)"
      (toggleShowTranslation)="toggleTranslation($event)"
      (addReaction)="react($event)"
      (toggleReactionList)="openReactionList()"
    />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CommentComponent {
  readonly comment = input.required<Comment>();
  /** Whether the reader may delete every comment. */
  readonly isAdmin = input(false);
  readonly isTranslationEnabled = input(true);

  private readonly comments = inject(CommentsFacade);
  private readonly dialogs = inject(DialogService);
  private readonly runtimeConfig = inject(RuntimeConfigService);
  protected readonly profiles = inject(ProfileService);

  protected readonly showTranslateButton = computed(
    () =>
      this.isTranslationEnabled() &&
      !!this.runtimeConfig.translationEnabled &&
      canTranslate(this.comment().language),
  );
  protected readonly options = computed(() => {
    const { authorId, pending, body } = this.comment();
    const canDelete =
      this.runtimeConfig.deletionOfCommentsAndMessagesEnabled &&
      !pending &&
      (this.isAdmin() || authorId === currentActor.id);
    return messageOptions({ copy: !!body, delete: canDelete });
  });

  protected choose(action: string): void {
    if (action === 'copy') {
      void copyToClipboard(this.comment().body);
    } else {
      this.delete();
    }
  }

  protected react(type: ReactionType): void {
    const comment = this.comment();
    const isGiven = comment.reactions.some(({ reactionType, byActor }) => byActor && reactionType === type);
    this.comments.addReaction(type, !isGiven, comment);
  }

  protected toggleTranslation(show: boolean): void {
    const comment = this.comment();
    if (comment.translation.status === 'SUCCESS') {
      this.comments.updateShowTranslation(comment.id, show);
    } else {
      this.comments.translate(comment);
    }
  }

  protected openReactionList(): void {
    const comment = this.comment();
    this.dialogs.modal(
      () =>
        import('@kavo/users/reactions/user-list-reactions.component').then(
          (m) => m.UserListReactionsComponent,
        ),
      { requestParams: { id: comment.id, comment }, reaction: comment.reactions, facade: this.comments },
    );
  }

  private delete(): void {
    const comment = this.comment();
    this.dialogs
      .confirm$({
        titleText: 'COMMENT.delete.dialog.title',
        contentText: 'COMMENT.delete.dialog.content_v2',
        confirmButtonText: 'CHAT.delete.dialog.confirm',
      })
      .pipe(filter(Boolean))
      .subscribe(() => this.comments.deleteComment(comment));
  }
}
