import { Component, Prop } from '@stencil/core';

/** The first picture of a video, with a sign to play it. Its click arrives at the element. */
@Component({ tag: 'vorno-video-thumbnail', styleUrl: 'vorno-video-thumbnail.css', shadow: true })
export class VornoVideoThumbnail {
  /** As it is to be read, such as "1:25". */
  @Prop() readonly duration?: string;
  /** Read out before the duration. */
  @Prop() readonly durationLabel: string = 'Duration';
  @Prop() readonly label?: string;
  @Prop() readonly src?: string;

  render() {
    return (
      <button aria-describedby={this.duration ? 'duration' : undefined} aria-label={this.label} type="button">
        <img alt="" loading="lazy" src={this.src} />
        {this.duration && (
          <span class="duration" id="duration">
            <vorno-visually-hidden>{this.durationLabel}</vorno-visually-hidden> {this.duration}
          </span>
        )}
        <svg viewBox="0 0 40 40">
          <path
            d="M20 0C8.954 0 0 8.954 0 20C0 31.046 8.954 40 20 40C31.046 40 40 31.046 40 20C40 8.954 31.046 0 20 0ZM16 12.5L28.5 20L16 27.5Z"
            fill="#fff"
            fill-opacity="0.95"
            fill-rule="evenodd"
          />
        </svg>
      </button>
    );
  }
}
