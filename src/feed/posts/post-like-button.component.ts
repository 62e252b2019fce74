import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { type ReactionCount, type ReactionType } from '@kavo/model/reactions';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { isIosDevice } from '@kavo/platform/device/platform-flags';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { LongPressDirective } from '@kavo/ui/gestures/long-press.directive';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { reactionNames } from '@kavo/ui/reactions/reaction-names';
import { ReactionsSelectorComponent } from '@kavo/ui/reactions/reactions-selector.component';
import { ReactionsComponent } from '@kavo/ui/reactions/reactions.component';
import { SecondClicks } from 'vorno-design-system/layers/second-clicks';

const REST = 500;

/** Likes with one tap; a pointer that rests on it, or a finger, opens the other reactions. */
@Component({
  selector: 'kavo-post-like-button',
  imports: [IconComponent, LongPressDirective, ReactionsComponent, ReactionsSelectorComponent, TranslatePipe],
  template: `
    @if (showReactions()) {
      <kavo-reactions-selector
        animate.enter="fade-in"
        [activeReaction]="reactionList()?.reactionType"
        (reactionSelected)="select($event)"
      />
    }
    <button
      type="button"
      class="btn text"
      kavoLongPress
      [class.mine]="reactionList()"
      [attr.aria-pressed]="!!reactionList()"
      [disabled]="interactionsDisabled()"
      (longPressing)="open()"
      (click)="onClick($event)"
    >
      @if (reactionList(); as own) {
        <kavo-reactions aria-hidden="true" [reaction]="own.reactionType" [size]="24" />
      } @else {
        <kavo-icon class="s" name="thumb_up" />
      }
      <span class="cut">{{ label() | translate }}</span>
    </button>
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }

    kavo-reactions-selector {
      position: absolute;
      bottom: 100%;
      left: 0;
      z-index: 1;
      padding: 4px;
      border-radius: 28px;
      background: var(--white);
      border: var(--floating-edge);
      box-shadow: var(--shadow-l);

      @media (max-width: 350px) {
        left: -16px;
      }
    }

    .btn {
      width: 100%;
      padding-inline: 8px;
    }

    .btn:enabled {
      color: var(--text-medium);
    }

    .btn.mine {
      color: var(--theme-color-primary-text);
    }
  `,
  host: {
    '(pointerenter)': '$event.pointerType === "mouse" && enter()',
    '(pointerleave)': '$event.pointerType === "mouse" && leave()',
    '(document:pointerdown)': 'onPressElsewhere($event)',
    '(keydown.escape)': 'onEscape($event)',
    '(keydown.arrowup)': 'openByKey($event)',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PostLikeButtonComponent {
  readonly interactionsDisabled = input(false);
  /** The reaction of the signed-in user. */
  readonly reactionList = input<ReactionCount>();
  readonly reactionSelected = output<ReactionType>();

  protected readonly showReactions = signal(false);
  protected readonly label = computed(() => reactionNames[this.reactionList()?.reactionType ?? 'thumbs-up']);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly isMobile = isIosDevice || isMobileDevice();
  private readonly clicks = new SecondClicks();
  private timer?: ReturnType<typeof setTimeout>;

  constructor() {
    inject(DestroyRef).onDestroy(() => clearTimeout(this.timer));
  }

  protected open(): void {
    if (!this.interactionsDisabled()) {
      this.showReactions.set(true);
    }
  }

  protected enter(): void {
    clearTimeout(this.timer);
    this.timer = setTimeout(() => this.open(), REST);
  }

  protected leave(): void {
    clearTimeout(this.timer);
    this.timer = setTimeout(() => this.showReactions.set(false), REST);
  }

  /** The click that ends a long press opens nothing and reacts to nothing. A double click likes the post once. */
  protected onClick(click: MouseEvent): void {
    if (!this.clicks.isSecond(click) && (!this.isMobile || !this.showReactions())) {
      this.select(this.reactionList()?.reactionType ?? 'thumbs-up');
    }
  }

  protected select(reaction: ReactionType): void {
    clearTimeout(this.timer);
    this.showReactions.set(false);
    this.reactionSelected.emit(reaction);
  }

  /** Where there is nothing to close, the key is the page's. */
  protected onEscape(event: Event): void {
    if (this.showReactions()) {
      event.preventDefault();
      this.showReactions.set(false);
    }
  }

  protected openByKey(event: Event): void {
    event.preventDefault();
    this.open();
  }

  protected onPressElsewhere({ target }: Event): void {
    if (this.showReactions() && !this.host.contains(target as Node)) {
      this.showReactions.set(false);
    }
  }
}
