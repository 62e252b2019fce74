import { Component, Element, Prop } from '@stencil/core';
import { holdContent } from '../dom/content-place';
import { joinClassNames } from '../join-class-names';

/** A block of running text. */
@Component({ tag: 'vorno-text', styleUrl: 'vorno-text.css', scoped: true })
export class VornoText {
  @Element() private readonly host!: HTMLVornoTextElement;

  @Prop() readonly align: 'start' | 'center' | 'end' = 'start';
  /** The tag of the element that holds the text. */
  @Prop() readonly as: string = 'p';
  /** Makes the lines about equally long. */
  @Prop() readonly balance: boolean = false;
  @Prop() readonly color: 'default' | 'subdued' | 'critical' | 'success' | 'warning' = 'default';
  @Prop() readonly fontStyle: 'normal' | 'italic' = 'normal';
  /** Cuts the text after this many lines. */
  @Prop() readonly lines?: number;
  @Prop() readonly size: 'sm' | 'base' | 'lg' = 'base';
  /** Keeps the text on one line, or on as many as `lines` says, and ends it with an ellipsis. */
  @Prop() readonly truncate: boolean = false;
  @Prop() readonly weight: 'normal' | 'medium' | 'semibold' | 'bold' = 'normal';

  private readonly holdContent = holdContent(this.host);

  render() {
    const Text = this.as;
    return (
      <Text
        class={joinClassNames(
          'text',
          `text--align-${this.align}`,
          `text--color-${this.color}`,
          `text--font-style-${this.fontStyle}`,
          `text--size-${this.size}`,
          `text--weight-${this.weight}`,
          { 'text--balance': this.balance, 'text--clamped': this.lines, 'text--truncate': this.truncate },
        )}
        dir={this.truncate && !this.lines ? 'auto' : undefined}
        ref={this.holdContent}
        style={{ '-webkit-line-clamp': this.lines?.toString() }}
      />
    );
  }
}
