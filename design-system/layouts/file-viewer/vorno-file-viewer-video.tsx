import { Component, Element, Event, type EventEmitter, Prop } from '@stencil/core';

/** Plays a film. */
@Component({ tag: 'vorno-file-viewer-video', styleUrl: 'vorno-file-viewer-video.css', shadow: true })
export class VornoFileViewerVideo {
  @Element() private readonly host!: HTMLVornoFileViewerVideoElement;

  @Prop() readonly autoplay?: boolean;
  @Prop() readonly file?: string;
  @Prop() readonly type?: string;

  @Event() activate!: EventEmitter<HTMLVornoFileViewerVideoElement>;

  componentDidLoad() {
    this.activate.emit(this.host);
  }

  render() {
    return (
      <video autoplay={this.autoplay} controls>
        <source src={this.file} type={this.type} />
      </video>
    );
  }
}
