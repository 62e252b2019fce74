/*
 * Renders a progress value as a native progress element or as a ring drawn in SVG. Both get the
 * same ARIA attributes, but the ring needs the progressbar role besides, as a span has none of its
 * own.
 */
import { Component, Host, Prop } from '@stencil/core';

/** How far something has got. */
@Component({
  tag: 'vorno-progress-indicator',
  styleUrl: 'vorno-progress-indicator.css',
  shadow: true,
})
export class VornoProgressIndicator {
  @Prop() readonly label?: string;
  @Prop() readonly size: 'm' | 's' = 'm';
  /** From 0 to 100. */
  @Prop() readonly value: number = 0;
  @Prop() readonly variant: 'bar' | 'circle' = 'bar';

  render() {
    const state = {
      'aria-label': this.label,
      'aria-valuemax': '100',
      'aria-valuemin': '0',
      'aria-valuenow': `${this.value}`,
    };
    return (
      <Host class={this.variant}>
        {this.variant === 'bar' ? (
          <progress {...state} class={`progress--size-${this.size}`} max={100} value={this.value} />
        ) : (
          <span {...state} class={`ring ring--size-${this.size}`} role="progressbar">
            {this.ring()}
          </span>
        )}
      </Host>
    );
  }

  private ring() {
    const [width, radius] = this.size === 'm' ? [4, 20] : [2, 10];
    // Leaves room for the stroke, half of which lies outside the radius.
    const center = radius + width;
    // One dash as long as the circumference, 126 in size m, is pushed back by the open part: at 25
    // that is 94.5, rounded to 95.
    const length = Math.round(2 * Math.PI * radius);
    const circle = { cx: center, cy: center, r: radius, 'stroke-width': width };
    return (
      <svg focusable="false" viewBox={`0 0 ${2 * center} ${2 * center}`}>
        <circle {...circle} />
        <circle
          {...circle}
          class="ring__value"
          stroke-dasharray={length}
          style={{ strokeDashoffset: `${Math.round((length * (100 - this.value)) / 100)}` }}
        />
      </svg>
    );
  }
}
