import { Component, Event, type EventEmitter, Prop } from '@stencil/core';

/** A short label in the colour of what it means. Its caller takes it away when its button is pressed. */
@Component({ tag: 'vorno-tag', styleUrl: 'vorno-tag.css', shadow: true })
export class VornoTag {
  @Prop() readonly intent: 'default' | 'info' | 'critical' | 'warning' | 'success' = 'default';
  @Prop() readonly label?: string;
  @Prop() readonly removable?: boolean;
  @Prop() readonly removalButtonLabel: string = 'Remove';

  @Event() remove!: EventEmitter<MouseEvent>;

  render() {
    return (
      <span class={`tag tag--intent-${this.intent}`}>
        <span class="tag__label" dir="auto">
          {this.label}
        </span>
        {this.removable && (
          <button
            aria-label={this.removalButtonLabel}
            onClick={(event) => this.remove.emit(event)}
            type="button"
          >
            <vorno-icon-close size={16} />
          </button>
        )}
      </span>
    );
  }
}
