/*
 * Supplies the template with four ids and the function that refers to them. The ids belong to the
 * instance, so two of these pictures on one page do not take each other's definitions.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { DropShadowComponent } from './motifs/drop-shadow.component';
import { PostCardDrawingComponent } from './motifs/post-card-drawing.component';
import { StandingPersonDrawingComponent } from './motifs/standing-person-drawing.component';
import { SymbolDirective } from './motifs/symbol.directive';
import { createUniqueSvgId, svgFragmentUrl } from './svg-ids';

/** A post that waits for its day. */
@Component({
  selector: 'kavo-scheduled-posts-feed-svg-placeholder',
  imports: [DropShadowComponent, PostCardDrawingComponent, StandingPersonDrawingComponent, SymbolDirective],
  templateUrl: './scheduled-posts-feed-svg-placeholder.component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ScheduledPostsFeedSvgPlaceholderComponent {
  protected readonly uniqueFilterId1 = createUniqueSvgId('Post_card');
  protected readonly uniqueFilterId2 = createUniqueSvgId('Post_author');
  protected readonly uniqueFilterId3 = createUniqueSvgId('Post_day');
  /**
   * The spec expects each id in the drawing to be referred to exactly once, by a `filter` or a
   * `clip-path`, so a definition and its use have to be added or removed together.
   */
  protected readonly uniqueFilterId4 = createUniqueSvgId('Post_author_frame');
  protected readonly url = svgFragmentUrl;
}
