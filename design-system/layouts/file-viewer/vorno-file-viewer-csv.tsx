import { Component, Element, Event, type EventEmitter, Host, Prop, Watch } from '@stencil/core';
import { LoadedText } from './loaded-text';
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

  @Event() activate!: EventEmitter<HTMLVornoFileViewerCsvElement>;

  private readonly table = new LoadedText(this.host, readTable);

  connectedCallback() {
    this.load();
  }

  componentDidLoad() {
    this.activate.emit(this.host);
  }

  disconnectedCallback() {
    this.table.cancel();
  }

  @Watch('file')
  load() {
    void this.table.load(this.file);
  }

  render() {
    const { content, error, loading } = this.table;
    return (
      <Host exportparts="file-viewer-csv__table">
        <div class="viewer__scroller" tabindex={0}>
          <table part="file-viewer-csv__table">
            <tbody>
              {content?.map((row) => (
                <tr>
                  {row.map((cell) => (
                    <td dir="auto">{cell}</td>
                  ))}
                </tr>
              ))}
            </tbody>
          </table>
        </div>
        <ViewerState error={error} loading={loading} message={this.errorMessage} />
      </Host>
    );
  }
}
