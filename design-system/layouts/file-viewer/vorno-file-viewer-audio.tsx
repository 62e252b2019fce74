/*
 * Hands a sound to the browser's own audio player, with its controls, and reports the host element
 * through `activate`.
 */
import { Component, Element, Event, type EventEmitter, Prop } from '@stencil/core';

/** Plays a sound. */
@Component({ tag: 'vorno-file-viewer-audio', styleUrl: 'vorno-file-viewer-audio.css', shadow: true })
export class VornoFileViewerAudio {
  @Element() private readonly host!: HTMLVornoFileViewerAudioElement;

  @Prop() readonly autoplay?: boolean;
  @Prop() readonly file?: string;
  @Prop() readonly type?: string;

  @Event() activate!: EventEmitter<HTMLVornoFileViewerAudioElement>;

  /**
   * Runs once, after the first render, so `activate` does not tell whether the sound could be
   * loaded.
   */
  componentDidLoad() {
    this.activate.emit(this.host);
  }

  render() {
    return (
      <audio autoplay={this.autoplay} controls>
        <source src={this.file} type={this.type} />
      </audio>
    );
  }
}
