import { Component, Element, Event, type EventEmitter, Host, Prop, State, Watch } from '@stencil/core';
import { ContentLoader } from './load-file';
import { ViewerState } from './viewer-state';

/** Shows a plain text. */
@Component({
  tag: 'vorno-file-viewer-text',
  styleUrls: ['viewer.css', 'vorno-file-viewer-text.css'],
  shadow: true,
})
export class VornoFileViewerText {
  @Element() private readonly host!: HTMLVornoFileViewerTextElement;

  @Prop() readonly errorMessage: string = 'File could not be loaded.';
  @Prop() readonly file?: string;

  @State() private text = '';
  @State() private loading = false;
  @State() private error = false;

  @Event() activate!: EventEmitter<HTMLVornoFileViewerTextElement>;

  private readonly loader = new ContentLoader(
    (text) => text,
    ({ content = this.text, loading, error }) => {
      this.text = content;
      this.loading = loading;
      this.error = error;
    },
  );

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
      <Host exportparts="file-viewer-text__text">
        <pre class="viewer__scroller" dir="auto" part="file-viewer-text__text" tabindex={0}>
          {this.text}
        </pre>
        <ViewerState error={this.error} loading={this.loading} message={this.errorMessage} />
      </Host>
    );
  }
}
