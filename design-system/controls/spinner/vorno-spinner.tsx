import { Component, Prop } from '@stencil/core';

/** Says that something is being loaded. */
@Component({ tag: 'vorno-spinner', styleUrl: 'vorno-spinner.css', shadow: true })
export class VornoSpinner {
  /** Read out as soon as the spinner shows. Without it, the spinner is only to be seen. */
  @Prop() readonly label?: string;
  /** `s` and `24` are 24 pixels wide, `xs` and `20` are 20, `m` is 36. */
  @Prop() readonly size: 'm' | 's' | '24' | 'xs' | '20' = 'm';

  render() {
    return (
      <span class={`spinner spinner--size-${this.size}`} role={this.label ? 'status' : undefined}>
        <svg aria-hidden="true" focusable="false" viewBox="0 0 50 50">
          <circle class="spinner__track" cx="25" cy="25" r="20" />
          <circle class="spinner__arc" cx="25" cy="25" r="20" />
        </svg>
        {this.label && (
          <vorno-visually-hidden>
            <span>{this.label}</span>
          </vorno-visually-hidden>
        )}
      </span>
    );
  }
}
