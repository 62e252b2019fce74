import { Component, Element, Event, type EventEmitter, forceUpdate, Host, Prop } from '@stencil/core';
import { cleanMarkup } from '../../foundation/markup/clean-markup';
import { IconSize } from '../../foundation/viewport/icon-size';

/** A file of a list, also one that is on its way or has failed. */
@Component({
  tag: 'vorno-resource-list-file-item',
  styleUrls: ['resource-list-row.css', 'vorno-resource-list-file-item.css'],
  shadow: true,
})
export class VornoResourceListFileItem {
  @Element() private readonly host!: HTMLVornoResourceListFileItemElement;

  @Prop() readonly description?: string;
  /** Takes the place of the description and of the spinner. */
  @Prop() readonly errorMessage?: string;
  /** The markup of an icon element. */
  @Prop() readonly icon: string = '<vorno-icon-file></vorno-icon-file>';
  @Prop() readonly label?: string;
  @Prop() readonly loading?: boolean;
  /** Has a button to remove it, unless it is loading. */
  @Prop() readonly removable?: boolean;
  @Prop() readonly removeButtonLabel: string = 'Remove file';

  /** The click on the remove button. Whether the file goes is up to the caller. */
  @Event() remove!: EventEmitter<MouseEvent>;

  private readonly iconSize = new IconSize(
    () => this.host.shadowRoot?.querySelector('.resource-list-file-item__icon')?.firstElementChild,
  );

  connectedCallback() {
    this.iconSize.follow();
  }

  componentDidRender() {
    this.iconSize.apply();
  }

  disconnectedCallback() {
    this.iconSize.release();
  }

  render() {
    return (
      <Host role="row">
        <div class="row resource-list-file-item" part="resource-list-file-item" role="gridcell">
          <span
            class="resource-list-file-item__icon"
            innerHTML={cleanMarkup(this.icon, () => forceUpdate(this.host))}
          />
          <span class="row__texts">
            <span class="row__label" dir="auto" id="label">
              {this.label}
            </span>
            {this.description && !this.errorMessage && (
              <span class="row__description" dir="auto">
                {this.description}
              </span>
            )}
            <span aria-live="polite">
              {this.errorMessage && <vorno-inline-error message={this.errorMessage} size="s" />}
            </span>
          </span>
          {this.end()}
        </div>
      </Host>
    );
  }

  private end() {
    if (this.loading && !this.errorMessage) {
      return (
        <span class="row__end">
          <vorno-spinner size="s" />
        </span>
      );
    }
    return (
      this.removable && (
        <span class="row__end">
          <vorno-button
            hideLabel
            icon="<vorno-icon-close></vorno-icon-close>"
            label={this.removeButtonLabel}
            onClick={(event) => this.remove.emit(event)}
          />
        </span>
      )
    );
  }
}
