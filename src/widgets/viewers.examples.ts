/*
 * Shows file chips and opens the viewers for PDFs, the media gallery and a linked page, all with
 * samples made up in the class. The template hands chip clicks straight to the PDF preview
 * service, while the buttons go through methods that first turn attachments into gallery sources
 * or put together the data of a dialog. The samples come from `file` at the end and differ just in
 * id, name and type.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { type Attachment } from '@kavo/model/attachments/attachment';
import { toAttachment } from '@kavo/model/attachments/attachment.mapper';
import { type TranslatedText } from '@kavo/translations/text-key';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { FileChipDownloadComponent } from '@kavo/ui/files/file-chip-download.component';
import { FileChipListComponent } from '@kavo/ui/files/file-chip-list.component';
import { FileChipPdfComponent } from '@kavo/ui/files/file-chip-pdf.component';
import { CustomLinkComponent } from '@kavo/ui/viewers/custom-link.component';
import { MediaGalleryService } from '@kavo/ui/viewers/gallery/media-gallery.service';
import { PdfPreviewService } from '@kavo/ui/viewers/pdf/pdf-preview.service';
import { ExampleComponent } from './example.component';

@Component({
  selector: 'kavo-viewers-examples',
  imports: [ExampleComponent, FileChipDownloadComponent, FileChipListComponent, FileChipPdfComponent],
  template: `
    <kavo-example name="Files">
      <kavo-file-chip-list>
        <kavo-file-chip-pdf [pdf]="handbook" (pdfAction)="pdfs.open(handbook, $event)" />
        <kavo-file-chip-pdf [pdf]="missing" (pdfAction)="pdfs.open(missing, $event, false)" />
        <kavo-file-chip-download [name]="stock.file.name" [src]="stock.srcSet.download" />
      </kavo-file-chip-list>
    </kavo-example>
    <kavo-example name="Pictures and videos">
      <button type="button" class="btn text" (click)="openGallery()">Gallery</button>
      <button type="button" class="btn text" (click)="openPortrait()">Portrait that can be changed</button>
    </kavo-example>
    <kavo-example name="Pages of the company">
      <button type="button" class="btn text" (click)="openImprint()">Imprint</button>
    </kavo-example>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ViewersExamples {
  protected readonly pdfs = inject(PdfPreviewService);
  private readonly gallery = inject(MediaGalleryService);
  private readonly dialogs = inject(DialogService);

  protected readonly handbook = file(
    '7b538f9c-9d88-4438-80e7-710541ada7c2',
    'Handbook.pdf',
    'application/pdf',
  );
  protected readonly missing = file('none', 'Shift plan of a year long gone by.pdf', 'application/pdf');
  protected readonly stock = file('0f34f93e-df0b-41dc-8ced-2478e4ac8a18', 'Stock.csv', 'text/csv');
  /**
   * Mixes pictures with a video: `file` goes by the type and marks the `video/mp4` entry alone as
   * streamable.
   */
  private readonly media = [
    file('6d71f8e0-a457-4865-8335-4ed46f463a6a', 'Warehouse', 'image/jpeg'),
    file('69905482-d1fb-4886-8096-4033c4bd04d5', 'Forklift', 'image/jpeg'),
    file('81c712f9-4e11-49e8-89fe-b0d132c7692b', 'Tour', 'video/mp4'),
    file('8c017b19-afe1-497f-899f-fc7dc4eb3318', 'Plan of the hall', 'image/svg+xml'),
  ];

  private readonly portrait = file('1fa8fb33-783b-4dcf-8d05-ffa14896d5fb', 'Duty roster', 'image/jpeg');

  protected openGallery(): void {
    // `getAtachmentSrc` goes to `map` unbound, so it runs without `this` and also gets the index
    // as its second argument; it has to cope with both.
    this.gallery.openGallery(this.media.map(this.gallery.getAtachmentSrc), 0);
  }

  /** The upload takes a second. */
  protected openPortrait(): void {
    // The gallery has to be open before there is an instance to listen to, hence `afterOpened`
    // around `avatarChange`.
    this.gallery
      .openSingle(this.gallery.getAtachmentSrc(this.portrait), true)
      .afterOpened()
      .subscribe((gallery) =>
        gallery.avatarChange.subscribe((picture) => {
          // Nothing is sent here. `Loading` comes first, and after 1000 ms the chosen picture
          // itself follows as an object URL, so both states can be seen.
          gallery.setImage({ status: 'Loading' });
          setTimeout(
            () => gallery.setImage({ status: 'Done', previewUrl: URL.createObjectURL(picture) }),
            1000,
          );
        }),
      );
  }

  protected openImprint(): void {
    // The cast is for the type alone, the title stays a plain string. The origin makes the address
    // absolute on whichever host serves the app.
    this.dialogs.modal(CustomLinkComponent, {
      title: 'Imprint' as TranslatedText,
      url: `${location.origin}/about/imprint`,
    });
  }
}

function file(id: string, name: string, mimeType: string): Attachment {
  // Spread parts escape TypeScript's check for surplus properties, so a misspelt name goes
  // unnoticed here unless a required one is then absent.
  return toAttachment(`general/${id}`, {
    ...{ id, name, mimeType, streamableVideo: mimeType.startsWith('video/') },
    ...{ orderNumber: 0, width: NaN, height: NaN },
  });
}
