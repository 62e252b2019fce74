/*
 * Lays out an item for reading: attached media on top, then whatever the host projects, then the
 * text, then the other files. The one list of attachments feeds both ends, since the media block
 * filters it and the file list splits it for itself. The text takes one of two forms, with the
 * formatted body going before the plain one. The measured width of the media frame flows through a
 * signal into the media block.
 */
import {
  afterNextRender,
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  type ElementRef,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { type Attachment, filterMedia } from '@kavo/model/attachments/attachment';
import { type FormattedBody, withoutPictures } from '@kavo/model/rich-text/formatted-body';
import { LinkHandlerDirective } from '../links/link-handler.directive';
import { LinkifyContentDirective } from '../links/linkify-content.directive';
import { PostMediaComponent } from '../media/post-media.component';
import { QuillReaderDirective } from '../rich-text/quill-reader.directive';
import { ItemFilesComponent } from './item-files.component';

/** A task or an appointment as it is read: pictures, what stands inside (title and facts), text, files. */
@Component({
  selector: 'kavo-item-document',
  imports: [
    ItemFilesComponent,
    LinkHandlerDirective,
    LinkifyContentDirective,
    PostMediaComponent,
    QuillReaderDirective,
  ],
  template: `
    <div #frame class="media">
      @if (media().length) {
        <kavo-post-media [media]="media()" [parentWidth]="width()" />
      }
    </div>
    <ng-content />
    @if (shownBody(); as body) {
      <div class="body" kavoLinkHandler [kavoQuillReader]="body" mediaInBodyEnabled></div>
    } @else if (body()) {
      <p class="body plain" dir="auto" kavoLinkHandler [kavoLinkifyContent]="body()"></p>
    }
    <kavo-item-files [attachments]="attachments()" />
  `,
  styles: `
    :host {
      display: block;
      max-width: 720px;
      margin: 0 auto;
      padding: 16px 16px 32px;
    }

    .media {
      overflow: clip;
      margin: -16px -16px 20px;

      &:empty {
        display: none;
      }
    }

    .body {
      margin-top: 20px;
      color: var(--body-text, inherit);
      overflow-wrap: anywhere;
      text-wrap: pretty;
    }

    .plain {
      white-space: pre-line;
    }

    kavo-item-files {
      margin-top: 16px;
    }

    @media (min-width: 768px) {
      :host {
        padding-block: 24px 40px;
      }

      .media {
        margin: 0 0 24px;
        border-radius: var(--radius-card);
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ItemDocumentComponent {
  readonly attachments = input.required<readonly Attachment[]>();
  readonly body = input<string | null>();
  readonly formattedBody = input<FormattedBody | null>();
  /** Whether the pictures of the text stand in it too, not only above it. */
  readonly hasPicturesInText = input(false, { transform: booleanAttribute });

  protected readonly media = computed(() => filterMedia(this.attachments()));
  /** Its videos stand nowhere else. */
  protected readonly shownBody = computed(() => {
    // Folds null into undefined, so that a missing body and an explicit null take the same way.
    // The template then falls back to the plain body.
    const body = this.formattedBody() ?? undefined;
    return this.hasPicturesInText() ? body : withoutPictures(body);
  });
  private readonly frame = viewChild.required<ElementRef<HTMLElement>>('frame');
  /**
   * Stays 0 until the observer first reports, so the media block can be rendered once with no
   * width.
   */
  protected readonly width = signal(0);

  constructor() {
    // Has to be injected here, because the callback below runs later, outside the injection
    // context.
    const destroyRef = inject(DestroyRef);
    // Waits for the first render because the frame doesn't exist before it. The callback is also
    // skipped on a server, where there is no ResizeObserver.
    afterNextRender(() => {
      const frame = this.frame().nativeElement;
      const sizes = new ResizeObserver(() => this.width.set(frame.clientWidth));
      // Observing reports once at the start, which gives the first width. A frame hidden for want
      // of media measures 0, and reports again when media arrive and it is displayed.
      sizes.observe(frame);
      destroyRef.onDestroy(() => sizes.disconnect());
    });
  }
}
