import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router, RouterLink } from '@angular/router';
import { MentionsService } from '@kavo/content/mentions/mentions.service';
import { SrcSetService } from '@kavo/core/media/src-set.service';
import { SearchResultService } from '@kavo/core/search-results/search-result.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { toSrcSetImage } from '@kavo/model/attachments/src-set';
import { chatMediaPath } from '@kavo/model/chats/chat-files';
import { CHAT_INDEX_OFFSET } from '@kavo/model/chats/chat-paging';
import { isNormalUser } from '@kavo/model/users/user';
import { type SearchMessageResult } from '@kavo/store/search/search-results';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { TextService } from '@kavo/translations/text.service';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { TextSkeletonComponent } from '@kavo/ui/feedback/text-skeleton.component';
import { FileChipListComponent } from '@kavo/ui/files/file-chip-list.component';
import { FileChipComponent } from '@kavo/ui/files/file-chip.component';
import { SearchHitsComponent } from '@kavo/ui/inputs/search/search-hits.component';
import { RelativeDatePipe } from '@kavo/translations/relative-date.pipe';

/** A message that was found, which leads to its place in the chat; without one, the place where it will stand. */
@Component({
  selector: 'kavo-search-result-message',
  imports: [
    FileChipComponent,
    FileChipListComponent,
    RelativeDatePipe,
    RouterLink,
    SearchHitsComponent,
    TextSkeletonComponent,
    TranslatePipe,
  ],
  template: `
    @if (result(); as result) {
      <a
        class="row"
        [routerLink]="['/messages', result.parentId]"
        [queryParams]="{ index: result.sequenceNumber + indexOffset }"
      >
        <span class="texts">
          <span class="first">
            <bdi class="cut">{{ result.title || ('USER.DELETED.name' | translate) }}</bdi>
            <time>{{ result.createdAt | relativeDate: 'day' }}</time>
          </span>
          <span class="found">
            <span class="words" dir="auto">
              @if (displayName(); as name) {
                <b>{{ name }}: </b>
              }
              <kavo-search-hits [segments]="formattedBody()" />
            </span>
            @if (image(); as image) {
              <img alt="" loading="lazy" [src]="image" (error)="isImageBroken.set(true)" />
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
        <span class="texts"><kavo-text-skeleton /><kavo-text-skeleton size="small" /></span>
      </div>
    }
  `,
  styles: `
    /* Two lines, so that short messages stand as far apart as long ones. */
    .found {
      display: flex;
      align-items: start;
      gap: 16px;
      min-height: 2lh;
      color: var(--text-medium);
      font: var(--font-small);
    }

    .words {
      flex: 1;
      display: -webkit-box;
      min-width: 0;
      overflow: hidden;
      overflow-wrap: anywhere;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 2;
    }

    b {
      font-weight: 600;
    }

    kavo-search-hits {
      white-space: normal;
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

    kavo-text-skeleton {
      display: block;
      margin-block: 6px;
    }
  `,
  host: { '(click)': 'onClick($event)' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SearchResultMessageComponent {
  readonly result = input<SearchMessageResult>();

  private readonly router = inject(Router);
  private readonly sources = inject(SrcSetService);
  private readonly results = inject(SearchResultService);
  private readonly mentions = inject(MentionsService);
  private readonly texts = inject(TextService);
  private readonly users = toSignal(inject(UsersFacade).getUserDictionary(), { requireSync: true });

  private readonly link = viewChild(RouterLink);
  protected readonly indexOffset = CHAT_INDEX_OFFSET;
  protected readonly isImageBroken = signal(false);
  protected readonly image = computed(() => {
    const { parentId = '', imageId } = this.result() ?? {};
    return imageId && !this.isImageBroken()
      ? this.sources.avatarSrc(toSrcSetImage(chatMediaPath(parentId, imageId), imageId), 'x96')
      : undefined;
  });
  protected readonly formattedBody = computed(() => {
    const { body, mentions } = this.result() ?? {};
    const text = this.mentions.replaceMentionedUserIdsWithUsernames(body, mentions) ?? '';
    return this.results.adjustTextLength(this.results.convertText(text));
  });
  /** In a private chat it is one of two anyway. */
  protected readonly displayName = computed(() => {
    const { authorId = '', privateChat } = this.result() ?? {};
    if (authorId === currentActor.id) {
      return this.texts.get('SYSTEM.you');
    }
    const author = this.users()[authorId];
    if (privateChat || !author) {
      return '';
    }
    return isNormalUser(author) ? author.firstName : this.texts.get('USER.DELETED.name');
  });

  /** A link does nothing where its address is open already, but the reader may have gone elsewhere in the chat since. */
  protected onClick({ defaultPrevented }: Event): void {
    const address = this.link()?.urlTree;
    if (defaultPrevented && address && this.router.serializeUrl(address) === this.router.url) {
      void this.router.navigateByUrl(address, { onSameUrlNavigation: 'reload' });
    }
  }
}
