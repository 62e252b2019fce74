import { Component, Prop } from '@stencil/core';

/** A small picture that stands for a larger one. */
@Component({ tag: 'vorno-thumbnail', styleUrl: 'vorno-thumbnail.css', shadow: true })
export class VornoThumbnail {
  /** Empty for a picture that says nothing more. */
  @Prop() readonly alt?: string;
  @Prop() readonly format: 'landscape' | 'portrait' | 'square' = 'landscape';
  @Prop() readonly size: 's' | 'm' | 'l' = 'm';
  @Prop() readonly src?: string;

  render() {
    return (
      <span class={`thumbnail thumbnail--format-${this.format} thumbnail--size-${this.size}`}>
        <img alt={this.alt} loading="lazy" src={this.src} />
      </span>
    );
  }
}
