import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { ContentProcessorService } from '@kavo/content/code/content-processor.service';
import { provideContentProcessor } from '@kavo/content/code/provide-content-processor';
import { LinkHandlerDirective } from '@kavo/content/links/link-handler.directive';
import { LinkifyContentDirective } from '@kavo/content/links/linkify-content.directive';
import { PostMediaComponent } from '@kavo/content/media/post-media.component';
import { FormattingToolbarComponent } from '@kavo/content/rich-text/editor/formatting-toolbar.component';
import { RichTextEditorComponent } from '@kavo/content/rich-text/editor/rich-text-editor.component';
import { QuillReaderDirective } from '@kavo/content/rich-text/quill-reader.directive';
import { toAttachment } from '@kavo/model/attachments/attachment.mapper';
import { type FormattedBody, insertOp, type TextFormats } from '@kavo/model/rich-text/formatted-body';
import { type UploadItem } from '@kavo/model/uploads/upload-item';
import { InitDeferLoadDirective } from '@kavo/ui/lists/init-defer-load.directive';
import { QuillImageHandlerDirective } from '@kavo/ui/media/quill-image-handler.directive';
import { ExampleComponent } from './example.component';

const line = (text: string, formats?: TextFormats) => [insertOp(text), insertOp('\n', formats)];

const files = [
  ['6d71f8e0-a457-4865-8335-4ed46f463a6a', 'warehouse.jpg', 'image/jpeg', 840, 560],
  ['69905482-d1fb-4886-8096-4033c4bd04d5', 'forklift.jpg', 'image/jpeg', 420, 560],
  ['0510d566-e020-4df2-8b53-952f35d1e732', 'lift.gif', 'image/gif', 320, 240],
  ['81c712f9-4e11-49e8-89fe-b0d132c7692b', 'tour.mp4', 'video/mp4', 640, 360],
] as const;

const pictures = Array.from({ length: 10 }, (_, index) => {
  const [id, name, mimeType, width, height] = files[index % files.length] ?? files[0];
  const file = { id, name, mimeType, width, height, streamableVideo: true, orderNumber: index };
  return { ...toAttachment(`general/${id}`, file), file: { ...file, id: `${id} ${index}` } };
});

@Component({
  selector: 'kavo-rich-text-examples',
  imports: [
    ExampleComponent,
    FormattingToolbarComponent,
    InitDeferLoadDirective,
    LinkHandlerDirective,
    LinkifyContentDirective,
    PostMediaComponent,
    QuillImageHandlerDirective,
    QuillReaderDirective,
    RichTextEditorComponent,
  ],
  providers: [provideContentProcessor()],
  template: `
    <kavo-example name="Editor">
      <kavo-rich-text-editor
        #editor
        placeholder="TASK.body"
        [content]="draft"
        [bodyImageUploads]="uploads()"
        (contentChanged)="written.set($event.ops)"
        (imagesChosen)="upload($event)"
      />
      <kavo-formatting-toolbar [editor]="editor" />
    </kavo-example>
    <kavo-example name="As it is read">
      <div id="written" kavoLinkHandler mediaInBodyEnabled [kavoQuillReader]="written()"></div>
    </kavo-example>
    <kavo-example name="A long document, {{ opened() || 'with a picture to open' }}">
      <div
        kavoLinkHandler
        kavoQuillImageHandler
        mediaInBodyEnabled
        [kavoQuillReader]="story"
        (quillImageClicked)="opened.set($event)"
      ></div>
    </kavo-example>
    <kavo-example name="A shortened document"><div [kavoQuillReader]="shortened"></div></kavo-example>
    <kavo-example name="Plain texts">
      @for (text of texts; track text) {
        <p kavoLinkHandler [kavoLinkifyContent]="text"></p>
      }
    </kavo-example>
    <kavo-example name="A message with code">
      <div class="message" [innerHTML]="message()"></div>
    </kavo-example>
    <div kavoInitDeferLoad>
      @for (count of [1, 2, 3, 10]; track count) {
        <kavo-example name="Pictures: {{ count }}">
          <div #card class="card">
            <kavo-post-media [media]="pictures.slice(0, count)" [parentWidth]="card.clientWidth" />
          </div>
        </kavo-example>
      }
    </div>
  `,
  styles: `
    .message {
      white-space: pre-wrap;
    }

    .card {
      overflow: hidden;
      border-radius: var(--radius-card);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RichTextExamples {
  private readonly processor = inject(ContentProcessorService);
  protected readonly pictures = pictures;
  protected readonly opened = signal('');
  protected readonly uploads = signal<UploadItem[]>([]);
  protected readonly written = signal<FormattedBody>([]);

  protected readonly draft: FormattedBody = [
    ...line(
      'From Monday we all wear a helmet in halls 1 to 4, visitors too. Three short things for every shift:',
    ),
    ...line('Helmets hang next to the time clock, sizes on the inside.', { list: 'bullet' }),
    ...line('Walk on the green path, not between the trucks.', { list: 'bullet' }),
    ...line('Tell Carla when a light is broken.', { list: 'bullet' }),
  ];

  protected readonly story: FormattedBody = [
    ...line('What changes on Monday', { header: 1 }),
    insertOp('Rows A to F are loaded from the '),
    insertOp('left aisle only', { bold: true }),
    insertOp('. The plan hangs at gate 2 and lies '),
    insertOp('in the handbook', { link: 'https://handbook.example/racks' }),
    insertOp('. It was '),
    insertOp('Tuesday', { strike: true }),
    insertOp(' '),
    insertOp('Friday', { italic: true, underline: true }),
    insertOp(' when we measured H'),
    insertOp('2', { script: 'sub' }),
    insertOp('O on 30 m'),
    insertOp('2', { script: 'super' }),
    insertOp(', and '),
    insertOp('black', { color: 'black' }),
    insertOp(', '),
    insertOp('white', { color: '#fff' }),
    insertOp(' and '),
    insertOp('red', { color: 'rgb(255, 0, 0)' }),
    insertOp(' words stay readable.\n\n'),
    ...line('Put on your helmet', { list: 'ordered' }),
    ...line('Check the truck:', { list: 'ordered' }),
    ...line('the brakes', { list: 'bullet', indent: 1 }),
    ...line('the horn', { list: 'bullet', indent: 1 }),
    ...line('Drive', { list: 'ordered' }),
    insertOp({ image: { id: files[0][0], url: `/media/general/${files[0][0]}?width=500` } }),
    ...line('“Slow is smooth, and smooth is fast.”'),
    ...line('تفتح البوابة الرابعة يوم الخميس في الساعة السادسة صباحًا.'),
    ...line('البوابة الأولى', { list: 'bullet' }),
    ...line('البوابة الثانية', { list: 'bullet' }),
  ];

  protected readonly shortened: FormattedBody = [
    insertOp('Last year we were 243 guests with 31 cakes and not one drop of rain'),
    insertOp('...'),
    insertOp('Show more', { color: 'grey' }),
    insertOp('\n'),
  ];

  protected readonly texts = [
    '<b>hi</b> "http://a.example/x"',
    'Write to canteen@kavo.app, or see kavo.app/lunch?day=1&hall=3.',
  ];

  protected readonly message = computed(() =>
    this.processor.processContent(
      'The label printer wants `ZPL` now. This does it:\n```python\ndef label(box):\n\t# one for each box\n\treturn "^XA^FD" + box.name + "^XZ"\n```\nAsk me on kavo.app/chats',
    ),
  );

  /** Nothing is sent here: a picture has arrived after a moment. */
  protected upload(chosen: File[]): void {
    const items = chosen.map((uploadFile, index): UploadItem & { status: 'Loading' } => ({
      uploadId: this.uploads().length + index,
      uploadDestination: 'body',
      type: 'image',
      previewUrl: URL.createObjectURL(uploadFile),
      uploadFile,
      status: 'Loading',
      progress: 50,
    }));
    this.uploads.update((uploads) => [...uploads, ...items]);
    setTimeout(
      () =>
        this.uploads.update((uploads) =>
          uploads.map((upload) => ({
            ...upload,
            status: 'Done',
            data: { fileId: `file-${upload.uploadId}` },
          })),
        ),
      1000,
    );
  }
}
