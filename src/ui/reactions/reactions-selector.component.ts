import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  inject,
  input,
  output,
} from '@angular/core';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { reactionTypes, type ReactionType } from '@kavo/model/reactions';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { LastInput } from '../dialogs/last-input';
import { ReactionsComponent } from './reactions.component';

const MARGIN = 8;

/** The row from which people pick a reaction. What picking the given one again means is up to the caller. */
@Component({
  selector: 'kavo-reactions-selector',
  imports: [ReactionsComponent],
  template: `
    @for (reaction of reactions; track reaction) {
      <button
        type="button"
        class="icon-btn"
        [attr.aria-pressed]="reaction === activeReaction()"
        (click)="selectReaction(reaction)"
      >
        <kavo-reactions [reaction]="reaction" [size]="32" />
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      justify-content: space-between;
    }

    [aria-pressed='true'] {
      background: var(--gray-100);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ReactionsSelectorComponent {
  /** The one that the signed-in user has given. */
  readonly activeReaction = input<ReactionType | null>();
  readonly reactionSelected = output<ReactionType>();

  protected readonly reactions = reactionTypes;
  private readonly row = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly input = inject(LastInput);

  constructor() {
    afterNextRender(() => this.moveIntoSight());
  }

  /** Beside a long message there is not always room for all of it. */
  private moveIntoSight(): void {
    const area = this.row.closest('.scroll')?.getBoundingClientRect();
    const { left, right } = this.row.getBoundingClientRect();
    if (area) {
      const shift = Math.max(area.left + MARGIN - left, Math.min(0, area.right - MARGIN - right));
      this.row.style.translate = `${shift}px`;
    }
  }

  protected selectReaction(reaction: ReactionType): void {
    if (reaction === 'clapping' && this.activeReaction() !== 'clapping') {
      const { right, bottom } = this.row.getBoundingClientRect();
      const [x, y] = isMobileDevice() ? [innerWidth / 2, innerHeight / 2] : [right - 24, bottom - 24];
      import('./throw-confetti')
        .then((m) => m.throwConfetti(x, y))
        // Handled here, since an uncaught failure to load code reloads the page, which could cost the reaction.
        .catch(reportError);
    }
    // The row goes away with that, and a double click would open what lies behind it.
    this.input.noteNewPlace();
    this.reactionSelected.emit(reaction);
  }
}
