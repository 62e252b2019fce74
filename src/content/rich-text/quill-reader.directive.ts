import { booleanAttribute, Directive, effect, ElementRef, inject, input } from '@angular/core';
import { type FormattedBody } from '@kavo/model/rich-text/formatted-body';
import { TextService } from '@kavo/translations/text.service';
import { QuillImageHandlerDirective } from '@kavo/ui/media/quill-image-handler.directive';
import { isLong } from '../marked-text';
import { drawDocument } from './draw-document';

/**
 * Shows a written document. It draws the document itself, since the first screen shows some and the editor would be
 * a large thing to wait for.
 */
@Directive({ selector: '[kavoQuillReader]', host: { class: 'kavo-ql-reader notranslate' } })
export class QuillReaderDirective {
  readonly kavoQuillReader = input<FormattedBody | null>();
  /** Whether the pictures and videos between the lines are shown. */
  readonly mediaInBodyEnabled = input(false, { transform: booleanAttribute });

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const texts = inject(TextService);
    const opensImages = !!inject(QuillImageHandlerDirective, { self: true, optional: true });

    effect(() => {
      const drawing = drawDocument(this.kavoQuillReader() ?? [], {
        withMedia: this.mediaInBodyEnabled(),
        imageText: texts.get('kavoWeb.chat.quotedMessage.image'),
        showMoreText: texts.get('POST.truncated'),
      });
      if (opensImages) {
        drawing.querySelectorAll('img').forEach((image) => {
          image.tabIndex = 0;
          image.role = 'button';
        });
      }
      host.classList.toggle('long-text', isLong(drawing.textContent));
      host.replaceChildren(drawing);
    });
  }
}
