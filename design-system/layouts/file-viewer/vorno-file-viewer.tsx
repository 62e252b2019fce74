import { Component, Element, Event, type EventEmitter, Method, Prop } from '@stencil/core';
import { saveFile } from './save-file';

/** Shows a file by the viewer that fits its type. */
@Component({
  tag: 'vorno-file-viewer',
  styleUrls: ['viewer.css', 'vorno-file-viewer.css'],
  shadow: true,
})
export class VornoFileViewer {
  @Element() private readonly host!: HTMLVornoFileViewerElement;

  /** Shows nothing while it is off. */
  @Prop() readonly active: boolean = true;
  /** Plays sounds and films at once. */
  @Prop() readonly autoplay?: boolean;
  /** Read out in place of an image. */
  @Prop() readonly description?: string;
  @Prop() readonly errorMessage: string = 'File could not be loaded.';
  @Prop() readonly file?: string;
  /** Not shown here: for lists of files. */
  @Prop() readonly thumbnailUrl?: string;
  /** Such as "image/png". */
  @Prop() readonly type?: string;
  @Prop() readonly typeUnsupportedMessage: string = 'File type is not supported.';
  /** Of a PDF. */
  @Prop() readonly viewMode: 'single' | 'side-by-side' = 'single';
  /** Of a PDF. */
  @Prop() readonly zoom: number | 'auto' = 1;

  /** A PDF is shown. */
  @Event() activate!: EventEmitter<HTMLVornoFileViewerPdfElement>;
  /** Other pages of a PDF are in view. */
  @Event() visiblePagesChange!: EventEmitter<number[]>;

  @Method()
  async download(): Promise<void> {
    if (this.file) {
      await saveFile(this.file);
    }
  }

  /** Of PDFs only. */
  @Method()
  async print(): Promise<void> {
    void this.host.shadowRoot?.querySelector('vorno-file-viewer-pdf')?.print();
  }

  render() {
    return <div class="file-viewer">{this.active && this.type && this.viewer(this.type)}</div>;
  }

  private viewer(type: string) {
    const { autoplay, description, errorMessage, file } = this;
    if (type.startsWith('image/')) {
      return <vorno-file-viewer-image description={description} errorMessage={errorMessage} file={file} />;
    }
    // Players stay with their first file.
    if (type.startsWith('video/')) {
      return <vorno-file-viewer-video autoplay={autoplay} file={file} key={file} type={type} />;
    }
    if (type.startsWith('audio/')) {
      return <vorno-file-viewer-audio autoplay={autoplay} file={file} key={file} type={type} />;
    }
    switch (type) {
      case 'text/plain':
        return <vorno-file-viewer-text errorMessage={errorMessage} file={file} />;
      case 'text/csv':
        return <vorno-file-viewer-csv errorMessage={errorMessage} file={file} />;
      case 'application/pdf':
        return (
          <vorno-file-viewer-pdf
            errorMessage={errorMessage}
            file={file}
            onActivate={({ detail }) => this.activate.emit(detail)}
            onVisiblePagesChange={({ detail }) => this.visiblePagesChange.emit(detail)}
            viewMode={this.viewMode}
            zoom={this.zoom}
          />
        );
      default:
        return <vorno-inline-error class="viewer__error" message={this.typeUnsupportedMessage} />;
    }
  }
}
