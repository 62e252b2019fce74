import {
  afterRenderEffect,
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  CUSTOM_ELEMENTS_SCHEMA,
  effect,
  inject,
  input,
  output,
  untracked,
  viewChild,
} from '@angular/core';
import { type HighlightedPost } from '@kavo/store/posts/posts.selectors';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DesignSystemService } from '@kavo/ui/design-system/design-system.service';
import { CarouselComponent } from '@kavo/ui/lists/carousel.component';
import { PostHighlightComponent } from './post-highlight.component';

export interface NewsHighlight extends HighlightedPost {
  groupName?: string;
  postUrl: string;
}

/** What the groups' administrators want everybody to see, above the news. */
@Component({
  selector: 'kavo-post-highlights',
  imports: [CarouselComponent, PostHighlightComponent, TranslatePipe],
  template: `
    <kavo-carousel
      [attr.aria-label]="'SPOKEN.highlights' | translate"
      (activeSlideChange)="positionChange.emit($event)"
    >
      @if (designSystem.isLoaded()) {
        @for (highlight of highlights(); track highlight.postId) {
          <vorno-carousel-slide min-height="14.75rem" [id]="highlight.postId">
            <kavo-post-highlight
              [heading]="highlight.title"
              [subHeading]="highlight.groupName"
              [body]="highlight.body"
              [imageSrc]="highlight.imageSrc"
              [postUrl]="highlight.postUrl"
              [postId]="highlight.postId"
            />
          </vorno-carousel-slide>
        }
        <vorno-carousel-slide min-height="14.75rem" [label]="'kavoWeb.highlights.upToSpeed' | translate">
          <kavo-post-highlight
            infoCard
            [heading]="'kavoWeb.highlights.upToSpeed' | translate"
            [subHeading]="'kavoWeb.highlights.adminsCanPinPosts' | translate"
          />
        </vorno-carousel-slide>
      }
    </kavo-carousel>
  `,
  styles: `
    vorno-carousel-slide {
      height: 14.75rem;
    }
  `,
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PostHighlightsComponent {
  readonly highlights = input.required<readonly NewsHighlight[]>();
  /** The post at which the strip opens. */
  readonly position = input<string>();
  /** The news are yet to come, and come first. */
  readonly isWaiting = input(false, { transform: booleanAttribute });

  readonly positionChange = output<string>();

  protected readonly designSystem = inject(DesignSystemService);
  private readonly carousel = viewChild.required(CarouselComponent);

  constructor() {
    effect(() => {
      if (!this.isWaiting()) {
        void this.designSystem.load();
      }
    });

    const restored = afterRenderEffect(() => {
      if (this.designSystem.isLoaded()) {
        untracked(() =>
          this.carousel().scrollToPost(this.position() || (this.highlights()[0]?.postId ?? '')),
        );
        restored.destroy();
      }
    });
  }
}
