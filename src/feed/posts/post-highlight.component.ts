import { booleanAttribute, ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { NewsfeedFacade } from '@kavo/store/newsfeed/newsfeed.facade';
import { type TranslatedText } from '@kavo/translations/text-key';
import { IconComponent } from '@kavo/ui/icon/icon.component';

/** One slide of the highlights: a post, or the last word. */
@Component({
  selector: 'kavo-post-highlight',
  imports: [IconComponent, RouterLink],
  template: `
    @if (infoCard()) {
      <div class="slide end">
        <kavo-icon name="check_circle" />
        <h2>{{ heading() }}</h2>
        <small>{{ subHeading() }}</small>
      </div>
    } @else {
      <a class="slide" [routerLink]="postUrl()" (click)="routeToPost()">
        @if (imageSrc(); as src) {
          <img alt="" loading="lazy" [src]="src" [style.aspect-ratio]="imageAspectRatio()" />
        }
        <span class="texts">
          <small class="cut"
            ><bdi>{{ subHeading() }}</bdi></small
          >
          <h2 dir="auto">{{ heading() }}</h2>
          @if (!imageSrc()) {
            <span class="body" dir="auto">{{ body() }}</span>
          }
        </span>
      </a>
    }
  `,
  styles: `
    :host {
      flex: none;
      width: min(15.5rem, 100vw - 48px);
      min-height: 14.75rem;
      scroll-snap-align: start;
    }

    .slide {
      display: flex;
      flex-direction: column;
      height: 100%;
      overflow: hidden;
      border-radius: var(--radius-control);
      background: var(--surface);
      box-shadow: var(--shadow-m);
    }

    a:focus-visible {
      outline-offset: -2px;
    }

    img {
      width: 100%;
      object-fit: cover;
    }

    .texts {
      display: grid;
      align-content: start;
      gap: 4px;
      padding: 12px 16px 16px;
    }

    small,
    .body {
      color: var(--text-medium);
      font: var(--font-small);
    }

    h2,
    .body {
      display: -webkit-box;
      overflow: hidden;
      overflow-wrap: anywhere;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 7;
    }

    h2 {
      font: var(--font-strong);
      text-wrap: pretty;
      -webkit-line-clamp: 2;
    }

    .end {
      align-items: center;
      justify-content: center;
      gap: 4px;
      padding: 16px;
      text-align: center;
    }

    .end kavo-icon {
      color: var(--success);
      font-size: 32px;
    }

    @media (min-width: 601px) {
      .slide {
        background: var(--gray-100);
        box-shadow: none;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PostHighlightComponent {
  readonly heading = input<string>();
  readonly subHeading = input<string | TranslatedText>();
  readonly body = input<string>();
  readonly imageSrc = input<string>();
  readonly imageAspectRatio = input('16/9');
  readonly postUrl = input<string>();
  readonly postId = input<string>();
  readonly infoCard = input(false, { transform: booleanAttribute });

  private readonly newsfeed = inject(NewsfeedFacade);

  protected routeToPost(): void {
    this.newsfeed.setHighlightsPosition(this.postId() ?? '');
  }
}
