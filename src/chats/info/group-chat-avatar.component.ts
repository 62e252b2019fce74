import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { SrcSetService } from '@kavo/core/media/src-set.service';
import { firstCharacter } from '@kavo/platform/text/characters';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { AvatarComponent } from '@kavo/ui/people/avatar.component';
import { type AvatarSize, avatarSrcKey } from '@kavo/ui/people/avatar-size';
import { switchMap } from 'rxjs';

@Component({
  selector: 'kavo-group-chat-avatar',
  imports: [AvatarComponent],
  template: `<kavo-avatar [size]="size()" [url]="url()" [letters]="letters()" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupChatAvatarComponent {
  readonly chatId = input.required<string>();
  readonly size = input<AvatarSize>('large');

  private readonly chats = inject(ChatsFacade);
  private readonly sources = inject(SrcSetService);
  private readonly chat = toSignal(
    toObservable(this.chatId).pipe(switchMap((id) => this.chats.getChatById(id))),
  );
  protected readonly url = computed(() =>
    this.sources.avatarSrc(this.chat()?.avatar, avatarSrcKey(this.size())),
  );
  protected readonly letters = computed(() => firstCharacter(this.chat()?.title ?? ''));
}
