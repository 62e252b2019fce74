import { booleanAttribute, ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { IconComponent } from '../icon/icon.component';

/** A file by its name. Of a search hit only the marked words are markup, everything else is the name itself. */
@Component({
  selector: 'kavo-file-chip',
  imports: [IconComponent],
  template: `
    <kavo-icon name="description" />
    <span class="cut" dir="auto">
      @for (part of parts(); track $index) {
        @if (part.isHit) {
          <mark>{{ part.text }}</mark>
        } @else {
          {{ part.text }}
        }
      }
    </span>
    <ng-content />
    @if (showProgress()) {
      <progress
        animate.enter="fade-in"
        animate.leave="fade-out"
        max="100"
        [attr.value]="progressMode() === 'determinate' ? progressValue() : null"
        [attr.aria-label]="name()"
      ></progress>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: inline-flex;
      align-items: center;
      gap: 8px;
      min-width: 0;
      max-width: 100%;
      height: 40px;
      padding-inline: 8px 12px;
      overflow: hidden;
      border: 1px solid var(--gray-200);
      border-radius: var(--radius-control);
      background: var(--white);
      font: var(--font-small);
      white-space: pre;
    }

    kavo-icon {
      color: var(--theme-color-secondary-text);
    }

    mark {
      background: none;
      color: var(--theme-color-primary-text);
      font-weight: 600;
    }

    progress {
      appearance: none;
      position: absolute;
      inset: auto 0 0;
      width: 100%;
      height: 4px;
      border: 0;
      background: var(--gray-200);

      &::-webkit-progress-bar {
        background: var(--gray-200);
      }

      &::-webkit-progress-value {
        background: var(--theme-color-secondary);
      }

      &::-moz-progress-bar {
        background: var(--theme-color-secondary);
      }

      &:indeterminate {
        background: linear-gradient(90deg, transparent, var(--theme-color-secondary) 30% 70%, transparent) 0
          0 / 200% 100%;
        animation: run 1.4s linear infinite;
      }

      &:indeterminate::-webkit-progress-bar {
        background: none;
      }
    }

    @keyframes run {
      from {
        background-position: 200% 0;
      }
    }

    @media (prefers-reduced-motion: reduce) {
      progress:indeterminate {
        animation: none;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FileChipComponent {
  readonly name = input.required<string>();
  readonly progressValue = input(0);
  readonly progressMode = input<'determinate' | 'indeterminate'>('determinate');
  readonly showProgress = input(false);
  /** The name comes from a search, which marks what it found by bold tags. */
  readonly showHighlightedText = input(false, { transform: booleanAttribute });

  protected readonly parts = computed(() =>
    this.showHighlightedText()
      ? this.name()
          .split(/<\/?b>/)
          .map((text, index) => ({ text, isHit: index % 2 === 1 }))
      : [{ text: this.name(), isHit: false }],
  );
}
