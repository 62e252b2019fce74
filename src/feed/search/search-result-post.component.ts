/*
 * Shows one found post as a row that links to it inside its group, or three skeleton lines as long
 * as no result is set. The search result brings ids, texts and file names; the user and group
 * dictionaries turn the ids into an author and a group name. These values are computed signals, so
 * a row follows a new result or a changed dictionary by itself. Title and body pass through the
 * search service, which prepares them as segments for the hits component. A click that the router
 * has taken over is reported to the parent.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RouterLink } from '@angular/router';
import { SrcSetService } from '@kavo/core/media/src-set.service';
import { SearchResultService } from '@kavo/core/search-results/search-result.service';
import { toSrcSetImage } from '@kavo/model/attachments/src-set';
import { groupFilePath } from '@kavo/model/groups/group-files';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';
import { type SearchPostResult } from '@kavo/store/search/search-results';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { TextSkeletonComponent } from '@kavo/ui/feedback/text-skeleton.component';
import { FileChipListComponent } from '@kavo/ui/files/file-chip-list.component';
import { FileChipComponent } from '@kavo/ui/files/file-chip.component';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { SearchHitsComponent } from '@kavo/ui/inputs/search/search-hits.component';
import { RelativeDatePipe } from '@kavo/translations/relative-date.pipe';
import { UserNameComponent } from '@kavo/ui/people/user-name.component';

/** A post that was found; without one, the place where it will stand. */
@Component({
  selector: 'kavo-search-result-post',
  imports: [
    FileChipComponent,
    FileChipListComponent,
    IconComponent,
    RelativeDatePipe,
    RouterLink,
    SearchHitsComponent,
    TextSkeletonComponent,
    TranslatePipe,
    UserNameComponent,
  ],
  template: `
    @if (result(); as result) {
      <a class="row" [routerLink]="['/groups', result.parentId, 'post', result.id]">
        <span class="texts">
          <span class="where">
            <kavo-user-name class="cut" [user]="author()" />
            <kavo-icon class="s way" name="arrow_right" />
            <bdi class="cut">{{ groupName() }}</bdi>
            <time>{{
              result.isPlannedPost ? ('POST.scheduled' | translate) : (result.createdAt | relativeDate: 'day')
            }}</time>
          </span>
          <span class="found">
            <span class="words">
              <kavo-search-hits class="title cut" [segments]="title()" />
              @if (result.body) {
                <kavo-search-hits class="body cut" [segments]="body()" />
              }
            </span>
            @if (result.imageId && !isImageBroken()) {
              <img alt="" loading="lazy" [src]="thumbnail(result)" (error)="isImageBroken.set(true)" />
            }
          </span>
          @if (result.fileNames.length) {
            <kavo-file-chip-list>
              @for (name of result.fileNames; track $index) {
                <kavo-file-chip showHighlightedText [name]="name" />
              }
            </kavo-file-chip-list>
          }
        </span>
      </a>
    } @else {
      <div class="row">
        <span class="texts"><kavo-text-skeleton /><kavo-text-skeleton /><kavo-text-skeleton /></span>
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
      border-bottom: 1px solid var(--gray-200);
    }

    .where {
      display: flex;
      align-items: center;
      color: var(--text-medium);
      font: var(--font-caption);
    }

    time {
      margin-inline-start: auto;
      padding-inline-start: 8px;
      font: inherit;
      white-space: nowrap;
    }

    .found {
      display: flex;
      align-items: center;
      gap: 16px;
    }

    .words {
      flex: 1;
      min-width: 0;
    }

    .title,
    .body {
      display: block;
    }

    .title {
      font: var(--font-heading);
    }

    .body {
      color: var(--text-medium);
    }

    kavo-file-chip-list {
      margin-top: 8px;
    }

    img {
      width: 40px;
      height: 40px;
      border-radius: 22%;
      object-fit: cover;
    }
  `,
  // A click with Ctrl opens another tab and leaves the link to the browser.
  host: { '(click)': '$event.defaultPrevented && linkClicked.emit()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SearchResultPostComponent {
  readonly result = input<SearchPostResult>();
  /**
   * The router link sits inside the host, so it handles the click first and prevents the default
   * of a plain one. The host listener relies on that order.
   */
  readonly linkClicked = output();

  private readonly sources = inject(SrcSetService);
  private readonly results = inject(SearchResultService);
  /**
   * Undefined until the facade first emits, hence the `?.` on the dictionary itself in the lookups
   * below.
   */
  private readonly users = toSignal(inject(UsersFacade).getUserDictionary());
  private readonly groups = toSignal(inject(GroupsFacade).getGroupDictionary());

  /**
   * Set by the image's error event; the template then drops the img element, so the texts take its
   * room.
   */
  protected readonly isImageBroken = signal(false);
  /**
   * An author who is not in the dictionary, or a dictionary that has not arrived, gives undefined,
   * and the row is shown all the same.
   */
  protected readonly author = computed(() => this.users()?.[this.result()?.authorId ?? '']);
  protected readonly groupName = computed(() => this.groups()?.[this.result()?.parentId ?? '']?.name);
  protected readonly title = computed(() => this.results.convertText(this.result()?.title ?? ''));
  /**
   * The length is adjusted after the conversion, so it works on what `convertText` returns and not
   * on the raw text. Computed signals are lazy: for a post without a body the template does not
   * read this one, and nothing is converted.
   */
  protected readonly body = computed(() =>
    this.results.adjustTextLength(this.results.convertText(this.result()?.body ?? '')),
  );

  /**
   * Goes from the file's path within the group to a source set image and from there to its x96
   * address. The check of imageId is needed again although the template has made it, because that
   * narrowing does not reach into this method.
   */
  protected thumbnail({ parentId, imageId }: SearchPostResult): string | undefined {
    return imageId
      ? this.sources.avatarSrc(toSrcSetImage(groupFilePath(parentId, imageId), imageId), 'x96')
      : undefined;
  }
}
