import { Component, Element, Event, type EventEmitter, Host, Prop, State, Watch } from '@stencil/core';
import { ContentLoader } from './load-file';
import { readTable } from './read-table';
import { ViewerState } from './viewer-state';

/** Shows a table of comma-separated values. */
@Component({
  tag: 'vorno-file-viewer-csv',
  styleUrls: ['viewer.css', 'vorno-file-viewer-csv.css'],
  shadow: true,
})
export class VornoFileViewerCsv {
  @Element() private readonly host!: HTMLVornoFileViewerCsvElement;

  @Prop() readonly errorMessage: string = 'File could not be loaded.';
  @Prop() readonly file?: string;

  @State() private data: ReturnType<typeof readTable> = [];
  @State() private loading = false;
  @State() private error = false;

  @Event() activate!: EventEmitter<HTMLVornoFileViewerCsvElement>;

  private readonly loader = new ContentLoader(readTable, ({ content = this.data, loading, error }) => {
    this.data = content;
    this.loading = loading;
    this.error = error;
  });

  connectedCallback() {
    this.load();
  }

  componentDidLoad() {
    this.activate.emit(this.host);
  }

  disconnectedCallback() {
    this.loader.cancel();
  }

  @Watch('file')
  load() {
    void this.loader.load(this.file);
  }

  render() {
    return (
      <Host exportparts="file-viewer-csv__table">
        <div class="viewer__scroller" tabindex={0}>
          <table part="file-viewer-csv__table">
            <tbody>
              {this.data.map((row) => (
                <tr>
                  {row.map((cell) => (
                    <td dir="auto">{cell === null ? '' : `${cell}`}</td>
                  ))}
                </tr>
              ))}
            </tbody>
          </table>
        </div>
        <ViewerState error={this.error} loading={this.loading} message={this.errorMessage} />
      </Host>
    );
  }
}
