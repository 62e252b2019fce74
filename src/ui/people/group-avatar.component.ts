import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { SrcSetService } from '@kavo/core/media/src-set.service';
import { type Group } from '@kavo/model/groups/group';
import { firstCharacter } from '@kavo/platform/text/characters';
import { AvatarComponent } from './avatar.component';
import { type AvatarSize, avatarSrcKey } from './avatar-size';

@Component({
  selector: 'kavo-group-avatar',
  imports: [AvatarComponent],
  template: `<kavo-avatar shape="square" [size]="size()" [url]="url()" [letters]="letters()" />`,
  styles: `
    :host {
      flex: none;
      display: block;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupAvatarComponent {
  readonly group = input.required<Pick<Group, 'name' | 'avatar'>>();
  readonly size = input<AvatarSize>('large');

  private readonly sources = inject(SrcSetService);

  protected readonly url = computed(() =>
    this.sources.avatarSrc(this.group().avatar, avatarSrcKey(this.size())),
  );
  protected readonly letters = computed(() => firstCharacter(this.group().name));
}
