import { ChangeDetectionStrategy, Component } from '@angular/core';
import { DropShadowComponent } from './motifs/drop-shadow.component';
import { PhotoDrawingComponent } from './motifs/photo-drawing.component';
import { createUniqueSvgId, svgFragmentUrl } from './svg-ids';

/** Where the menu of a post is, with which one saves it. */
@Component({
  selector: 'kavo-bookmarked-posts-svg-placeholder',
  imports: [DropShadowComponent, PhotoDrawingComponent],
  templateUrl: './bookmarked-posts-svg-placeholder.component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BookmarkedPostsSvgPlaceholderComponent {
  protected readonly uniqueFilterId1 = createUniqueSvgId('Post_card');
  protected readonly uniqueFilterId2 = createUniqueSvgId('Post_menu');
  protected readonly url = svgFragmentUrl;
}
