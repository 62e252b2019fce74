import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  CUSTOM_ELEMENTS_SCHEMA,
  inject,
  input,
} from '@angular/core';
import { RouterLink } from '@angular/router';
import { NewsfeedFacade } from '@kavo/store/newsfeed/newsfeed.facade';
import { type TranslatedText } from '@kavo/translations/text-key';

/** One card of the highlights: a post, or the last word. */
@Component({
  selector: 'kavo-post-highlight',
  imports: [RouterLink],
  template: `
    @if (infoCard()) {
      <vorno-card elevated height="100%" justify-content="center">
        <vorno-stack align="center" slot="content" spacing="4">
          <vorno-icon-check-circle aria-hidden="true" size="28" />
          <vorno-heading align="center" as="h2" level="4" [text]="heading()" />
          <vorno-text align="center" color="subdued" lines="2" size="sm" truncate>{{
            subHeading()
          }}</vorno-text>
        </vorno-stack>
      </vorno-card>
    } @else {
      <vorno-card
        elevated
        height="100%"
        [highlighted]="highlighted()"
        [imageAspectRatio]="imageAspectRatio()"
        [vornoAriaLabel]="name()"
        [routerLink]="postUrl()"
        (click)="routeToPost()"
      >
        @if (imageSrc(); as src) {
          <img alt="" loading="lazy" slot="image" [src]="src" />
        }
        <vorno-stack align="stretch" slot="content" spacing="4">
          <vorno-text color="subdued" size="sm" truncate>{{ subHeading() }}</vorno-text>
          <vorno-heading as="h2" dir="auto" level="4" lines="2" truncate [text]="heading()" />
          @if (!imageSrc()) {
            <vorno-text color="subdued" dir="auto" lines="7" size="sm" truncate>{{ body() }}</vorno-text>
          }
        </vorno-stack>
      </vorno-card>
    }
  `,
  styles: `
    :host {
      --vorno-card-elevated-shadow: var(--shadow-m);

      display: block;
      overflow-wrap: anywhere;
    }

    vorno-icon-check-circle {
      color: var(--success);
    }

    /* The strip is a card itself there. */
    @media (min-width: 601px) {
      :host {
        --s-surface-default: var(--gray-100);
        --s-surface-hovered: var(--gray-200);
        --vorno-card-elevated-shadow: none;
      }
    }
  `,
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PostHighlightComponent {
  readonly heading = input<string>();
  readonly subHeading = input<string | TranslatedText>();
  readonly body = input<string>();
  readonly imageSrc = input<string>();
  readonly imageAspectRatio = input('16/9');
  readonly highlighted = input(false, { transform: booleanAttribute });
  readonly postUrl = input<string>();
  readonly postId = input<string>();
  readonly infoCard = input(false, { transform: booleanAttribute });

  private readonly newsfeed = inject(NewsfeedFacade);
  /** Or the link would be called by its whole text. */
  protected readonly name = computed(() =>
    [this.subHeading(), this.heading() || this.body()].filter(Boolean).join(': '),
  );

  protected routeToPost(): void {
    this.newsfeed.setHighlightsPosition(this.postId() ?? '');
  }
}
