import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { SrcSetService } from '@kavo/core/media/src-set.service';
import { isNormalUser, type User } from '@kavo/model/users/user';
import { SkeletonComponent } from '../feedback/skeleton.component';
import { AvatarComponent } from './avatar.component';
import { AVATAR_SIZES, type AvatarSize, avatarSrcKey } from './avatar-size';
import { UserAvatarLettersPipe } from './user-avatar-letters.pipe';

/** Of a person: the picture or the initials, grey for somebody who has left, a skeleton until it is known who it is. */
@Component({
  selector: 'kavo-user-avatar',
  imports: [AvatarComponent, SkeletonComponent, UserAvatarLettersPipe],
  template: `
    @if (normalUser(); as user) {
      <kavo-avatar [size]="size()" [url]="url()" [letters]="user | userAvatarLetters" [badge]="badge()" />
    } @else if (user()) {
      <kavo-avatar [size]="size()" url="/assets/img/placeholder/deleted_user_grey.png" />
    } @else {
      <kavo-skeleton [widthSize]="pixels()" [heightSize]="pixels()" />
    }
  `,
  styles: `
    :host {
      flex: none;
      display: block;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UserAvatarComponent {
  readonly user = input.required<User | null | undefined>();
  readonly size = input<AvatarSize>('large');
  /** Marks it with the reaction that the user has given. */
  readonly showReaction = input(false);

  private readonly sources = inject(SrcSetService);

  protected readonly normalUser = computed(() => {
    const user = this.user();
    return isNormalUser(user) ? user : undefined;
  });
  protected readonly pixels = computed(() => AVATAR_SIZES[this.size()]);
  protected readonly url = computed(() =>
    this.sources.avatarSrc(this.normalUser()?.avatar, avatarSrcKey(this.size())),
  );
  protected readonly badge = computed(() =>
    this.showReaction() ? this.normalUser()?.reactionType : undefined,
  );
}
