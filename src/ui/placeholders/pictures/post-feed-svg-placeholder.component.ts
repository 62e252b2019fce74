/*
 * Supplies the template with three element ids and the function that turns an id into a `url(#…)`
 * reference. The post card puts its `shadow` straight into a `filter` attribute, so it needs that
 * finished reference and not the bare id.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { DropShadowComponent } from './motifs/drop-shadow.component';
import { PortraitDrawingComponent } from './motifs/portrait-drawing.component';
import { PostCardDrawingComponent } from './motifs/post-card-drawing.component';
import { SymbolDirective } from './motifs/symbol.directive';
import { createUniqueSvgId, svgFragmentUrl } from './svg-ids';

/** A post that somebody likes. */
@Component({
  selector: 'kavo-post-feed-svg-placeholder',
  imports: [DropShadowComponent, PortraitDrawingComponent, PostCardDrawingComponent, SymbolDirective],
  templateUrl: './post-feed-svg-placeholder.component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PostFeedSvgPlaceholderComponent {
  /**
   * Made once per instance, so the ids stay the same through later change detection.
   */
  protected readonly uniqueFilterId1 = createUniqueSvgId('Post_card');
  protected readonly uniqueFilterId2 = createUniqueSvgId('Post_author');
  protected readonly uniqueFilterId3 = createUniqueSvgId('Post_like');
  /**
   * Templates see only members of the class, hence the field.
   */
  protected readonly url = svgFragmentUrl;
}
