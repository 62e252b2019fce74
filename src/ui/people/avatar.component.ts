import { ChangeDetectionStrategy, Component, computed, input, linkedSignal } from '@angular/core';
import { isReactionType, type ReactionType } from '@kavo/model/reactions';
import { avatarColor } from '@kavo/platform/text/avatar-color';
import { IconComponent, type IconName } from '../icon/icon.component';
import { ReactionsComponent } from '../reactions/reactions.component';
import { AVATAR_SIZES, type AvatarSize } from './avatar-size';

/** A picture, or letters on a colour of their own. It is decoration: the name stands beside it. */
@Component({
  selector: 'kavo-avatar',
  imports: [IconComponent, ReactionsComponent],
  template: `
    @if (source(); as source) {
      <img alt="" draggable="false" [src]="source" (error)="onError()" />
    } @else {
      {{ letters() }}
    }
    @if (reaction(); as reaction) {
      <span class="badge-disc"><kavo-reactions [reaction]="reaction" /></span>
    } @else if (icon(); as icon) {
      <span class="badge-disc"><kavo-icon class="xs" [name]="icon" /></span>
    }
  `,
  styles: `
    :host {
      position: relative;
      flex: none;
      display: grid;
      grid-template: 100% / 100%;
      place-items: center;
      width: var(--d);
      height: var(--d);
      border-radius: 50%;
      color: white;
      font: 500 calc(var(--d) * 0.375) / 1 var(--s-font-family-text);
      text-transform: uppercase;
      user-select: none;
    }

    :host(.one) {
      font-size: calc(var(--d) * 0.5);
    }

    :host(.kavo-avatar-square) {
      border-radius: 22%;
    }

    :host::after {
      content: '';
      position: absolute;
      inset: 0;
      border-radius: inherit;
      box-shadow: inset 0 0 0 1px rgb(0 0 0 / 5%);
      pointer-events: none;
    }

    :host(.green) {
      background: #60b29c;
    }

    :host(.pink) {
      background: #eb84a1;
    }

    :host(.orange) {
      background: #ff8340;
    }

    :host(.purple) {
      background: #9632fa;
    }

    :host(.red) {
      background: #ff574d;
    }

    :host(.yellow) {
      background: #f6c431;
    }

    :host(.blue) {
      background: #3387ff;
    }

    img {
      display: block;
      width: 100%;
      height: 100%;
      border-radius: inherit;
      background: var(--gray-100);
      object-fit: cover;
    }

    .badge-disc {
      position: absolute;
      top: calc(100% - 18px);
      inset-inline-start: 30px;
      z-index: 1;
      display: grid;
      place-items: center;
      width: 22px;
      height: 22px;
      border-radius: 50%;
      background: var(--gray-100);
      box-shadow: 0 0 0 4px var(--row, var(--bg-1));
      color: var(--gray-600);
    }
  `,
  host: {
    'aria-hidden': 'true',
    '[style.--d]': 'diameter()',
    '[class]': 'color()',
    '[class.one]': 'letters()?.length === 1',
    '[class.kavo-avatar-square]': "shape() === 'square'",
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AvatarComponent {
  readonly size = input<AvatarSize>('large');
  readonly shape = input<'circle' | 'square'>('circle');
  readonly url = input<string>();
  readonly letters = input<string>();
  readonly badge = input<ReactionType | IconName>();

  protected readonly source = linkedSignal(() => this.url());
  protected readonly diameter = computed(() => `${AVATAR_SIZES[this.size()]}px`);
  /** No colour behind a picture: it would shine through at the edge. */
  protected readonly color = computed(() => {
    const letters = this.letters();
    return letters && !this.source() ? avatarColor(letters) : '';
  });
  protected readonly reaction = computed(() => {
    const badge = this.badge();
    return isReactionType(badge) ? badge : undefined;
  });
  protected readonly icon = computed(() => {
    const badge = this.badge();
    return isReactionType(badge) ? undefined : badge;
  });

  /** Puts a placeholder in the place of a missing picture; if that is missing too, nothing. */
  protected onError(): void {
    const placeholder = `/assets/img/placeholder/${this.shape() === 'circle' ? 'user' : 'group'}-placeholder.png`;
    this.source.update((source) => (source === placeholder ? undefined : placeholder));
  }
}
