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
        class="progress"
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
