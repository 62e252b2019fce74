import { Component, Element, Event, type EventEmitter, Host, Prop, Watch } from '@stencil/core';
import { LoadedText } from './loaded-text';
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

  @Event() activate!: EventEmitter<HTMLVornoFileViewerTextElement>;

  private readonly text = new LoadedText(this.host, (text) => text);

  connectedCallback() {
    this.load();
  }

  componentDidLoad() {
    this.activate.emit(this.host);
  }

  disconnectedCallback() {
    this.text.cancel();
  }

  @Watch('file')
  load() {
    void this.text.load(this.file);
  }

  render() {
    const { content, error, loading } = this.text;
    return (
      <Host exportparts="file-viewer-text__text">
        <pre class="viewer__scroller" dir="auto" part="file-viewer-text__text" tabindex={0}>
          {content}
        </pre>
        <ViewerState error={error} loading={loading} message={this.errorMessage} />
      </Host>
    );
  }
}
