/*
 * Shows the attachments that aren't media as a list of chips, PDFs before other documents. A PDF
 * chip hands its action to the preview service, while a document chip gets a download source. With
 * neither kind there is no list, and the host, left empty, is hidden by its own style.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { type Attachment, splitAttachments } from '@kavo/model/attachments/attachment';
import { FileChipDownloadComponent } from '@kavo/ui/files/file-chip-download.component';
import { FileChipListComponent } from '@kavo/ui/files/file-chip-list.component';
import { FileChipPdfComponent } from '@kavo/ui/files/file-chip-pdf.component';
import { PdfPreviewService } from '@kavo/ui/viewers/pdf/pdf-preview.service';

/** The files of a task or an appointment that are no pictures; nothing where there are none. */
@Component({
  selector: 'kavo-item-files',
  imports: [FileChipDownloadComponent, FileChipListComponent, FileChipPdfComponent],
  template: `
    @if (files().pdfs.length + files().documents.length) {
      <kavo-file-chip-list>
        @for (pdf of files().pdfs; track pdf.file.id) {
          <kavo-file-chip-pdf [pdf]="pdf" (pdfAction)="pdfPreview.open(pdf, $event)" />
        }
        @for (document of files().documents; track document.file.id) {
          <kavo-file-chip-download [name]="document.file.name" [src]="document.srcSet.download" />
        }
      </kavo-file-chip-list>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    :host(:empty) {
      display: none;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ItemFilesComponent {
  /**
   * May hold media too, as the split puts them in a part that this template doesn't read.
   */
  readonly attachments = input.required<readonly Attachment[]>();

  protected readonly pdfPreview = inject(PdfPreviewService);
  /**
   * Split once for each new list, however often the template reads it.
   */
  protected readonly files = computed(() => splitAttachments(this.attachments()));
}
