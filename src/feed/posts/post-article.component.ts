import {
  ChangeDetectionStrategy,
  Component,
  computed,
  type ElementRef,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { LinkHandlerDirective } from '@kavo/content/links/link-handler.directive';
import { LinkifyContentDirective } from '@kavo/content/links/linkify-content.directive';
import { QuillReaderDirective } from '@kavo/content/rich-text/quill-reader.directive';
import { SurveyDetailsComponent } from '@kavo/content/surveys/survey-details.component';
import { splitAttachments } from '@kavo/model/attachments/attachment';
import { type Group } from '@kavo/model/groups/group';
import { type Post, type PostTranslation, type SurveyChoice } from '@kavo/model/posts/post';
import { languageOf } from '@kavo/model/translation';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { TextService } from '@kavo/translations/text.service';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { SkeletonComponent } from '@kavo/ui/feedback/skeleton.component';
import { FileChipDownloadComponent } from '@kavo/ui/files/file-chip-download.component';
import { FileChipListComponent } from '@kavo/ui/files/file-chip-list.component';
import { FileChipPdfComponent } from '@kavo/ui/files/file-chip-pdf.component';
import { QuillImageHandlerDirective } from '@kavo/ui/media/quill-image-handler.directive';
import { ReactionsPreviewComponent } from '@kavo/ui/reactions/reactions-preview.component';
import { MediaGalleryService } from '@kavo/ui/viewers/gallery/media-gallery.service';
import { PdfPreviewService } from '@kavo/ui/viewers/pdf/pdf-preview.service';
import { PostSeenComponent } from './post-seen.component';
import { isLongText, truncateDocument, truncateText } from './truncate-text';

const PADDING = 32;
const TITLE_LINE = 28;
const BODY_LINE = 24;

/** What somebody has written. In a feed it is shortened, and a click opens the post. */
@Component({
  selector: 'kavo-post-article',
  imports: [
    FileChipDownloadComponent,
    FileChipListComponent,
    FileChipPdfComponent,
    LinkHandlerDirective,
    LinkifyContentDirective,
    PostSeenComponent,
    QuillImageHandlerDirective,
    QuillReaderDirective,
    ReactionsPreviewComponent,
    SkeletonComponent,
    SurveyDetailsComponent,
    TranslatePipe,
  ],
  templateUrl: './post-article.component.html',
  styleUrl: './post-article.component.scss',
  host: { '(click)': 'onClick()', '[class.opens]': '!inPostRoute()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PostArticleComponent {
  readonly post = input.required<Post>();
  readonly group = input<Group>();
  readonly surveyChoices = input<SurveyChoice[]>();
  readonly surveyChoicesVotingSuccess = input(false);
  readonly translatedPost = input<PostTranslation>();
  readonly showTranslateButton = input(false);
  readonly inPostRoute = input(false);
  readonly postSeenEnabled = input(false);
  /** Of the card, in px. */
  readonly width = input.required<number>();

  readonly openPost = output();
  readonly openLikeList = output();
  readonly toggleShowTranslation = output<boolean>();
  readonly voteSurveyChoice = output<SurveyChoice[]>();

  private readonly texts = inject(TextService);
  private readonly gallery = inject(MediaGalleryService);
  protected readonly pdfPreview = inject(PdfPreviewService);
  private readonly title = viewChild<ElementRef<HTMLElement>>('title');
  private readonly body = viewChild<ElementRef<HTMLElement>>('body');

  protected readonly isTranslated = computed(() => !!this.translatedPost()?.showTranslation);
  protected readonly isTranslating = computed(() => this.translatedPost()?.status === 'PENDING');
  protected readonly language = computed(() => languageOf(this.post(), this.translatedPost()));
  protected readonly shownTitle = computed(() =>
    this.isTranslated() ? this.translatedPost()?.title : this.post().title,
  );
  protected readonly plainBody = computed(() => {
    const { body } = this.post();
    return this.inPostRoute() || !isLongText(body) ? body : truncateText(body);
  });
  /** Stays the same when people react to the post: a text that is drawn anew loses what somebody is marking in it. */
  private readonly formattedBody = computed(() =>
    this.isTranslated() ? this.translatedPost()?.body : this.post().formattedBody,
  );
  protected readonly richBody = computed(() => {
    const written = this.formattedBody() ?? [];
    return this.inPostRoute()
      ? written
      : truncateDocument(written, this.width() - PADDING, this.texts.get('POST.truncated'));
  });

  protected readonly attachments = computed(() => splitAttachments(this.post().attachments));
  protected readonly showsFiles = computed(() => {
    const { documents, pdfs } = this.attachments();
    const hasFiles = documents.length + pdfs.length > 0;
    return hasFiles && (this.inPostRoute() || !this.post().surveyChoices?.length);
  });
  protected readonly isAdmin = computed(
    () => this.group()?.actor?.role === 'admin' || this.post().authorId === currentActor.id,
  );

  /** As many as the text had that is being translated. */
  protected readonly skeletonLines = signal({ title: [] as number[], body: [] as number[] });

  protected onClick(): void {
    if (!this.inPostRoute() && !getSelection()?.toString()) {
      this.openPost.emit();
    }
  }

  protected openLikes(event: Event): void {
    if (this.post().published) {
      event.stopPropagation();
      this.openLikeList.emit();
    }
  }

  protected toggleTranslation(event: Event): void {
    event.stopPropagation();
    if (!this.isTranslating()) {
      this.skeletonLines.set({
        title: linesOf(this.title(), TITLE_LINE),
        body: linesOf(this.body(), BODY_LINE),
      });
    }
    this.toggleShowTranslation.emit(!this.isTranslated());
  }

  protected openImage(fileId: string): void {
    const { media } = this.attachments();
    const index = media.findIndex(({ file }) => file.id === fileId);
    if (index >= 0) {
      this.gallery.openGallery(
        media.map(this.gallery.getAtachmentSrc),
        index,
        this.group()?.showDownloadButtonForMedia ?? true,
      );
    }
  }
}

function linesOf(element: ElementRef<HTMLElement> | undefined, lineHeight: number): number[] {
  const count = Math.floor((element?.nativeElement.offsetHeight ?? lineHeight) / lineHeight);
  return Array.from({ length: Math.max(1, count) }, (_, index) => index);
}
