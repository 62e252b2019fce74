import { Component, Prop } from '@stencil/core';

/** Stands in for lines of text that are being loaded. */
@Component({ tag: 'vorno-skeleton-text', styleUrl: 'vorno-skeleton-text.css', shadow: true })
export class VornoSkeletonText {
  @Prop() readonly animated: boolean = true;
  @Prop() readonly lines: number = 1;
  /** Of the text. */
  @Prop() readonly size: 'sm' | 'base' | 'lg' | 'xl' | '2xl' = 'base';

  render() {
    const { animated, lines, size } = this;
    return (
      <div
        class={`text text--size-${size}`}
        part={`skeleton-text skeleton-text--size-${size}${animated ? '' : ' skeleton-text--static'}`}
      >
        {Array.from({ length: lines }, () => (
          <div
            class={animated ? 'line line--animated' : 'line'}
            part={`skeleton-text__line skeleton-text__line--size-${size}`}
          />
        ))}
      </div>
    );
  }
}
