import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';

export type PlaceholderPicture =
  | 'chatList'
  | 'chat'
  | 'groupChat'
  | 'groupList'
  | 'search'
  | 'posts'
  | 'scheduledPosts'
  | 'savedPosts'
  | 'tasks';

/** What an empty place is about, drawn in the colours of the page. */
@Component({
  selector: 'kavo-placeholder-drawing',
  templateUrl: './placeholder-drawing.component.html',
  styles: `
    :host,
    svg {
      display: block;
    }

    .ground {
      fill: var(--gray-100);
    }

    .card {
      fill: var(--surface);
      filter: drop-shadow(0 4px 8px rgb(0 0 0 / 10%));
    }

    .accent {
      fill: var(--theme-color-secondary);
    }

    .on-accent {
      fill: var(--theme-color-secondary-contrast);
    }

    .line {
      fill: var(--gray-300);
    }

    .person {
      fill: var(--gray-200);
    }

    .ring {
      fill: none;
      stroke: var(--theme-color-secondary);
      stroke-width: 8;
      stroke-linecap: round;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PlaceholderDrawingComponent {
  readonly picture = input.required<PlaceholderPicture>();
  /** Of the ground behind a whole post only a second edge would be seen. */
  protected readonly isCovered = computed(() =>
    ['posts', 'scheduledPosts', 'savedPosts'].includes(this.picture()),
  );
}
