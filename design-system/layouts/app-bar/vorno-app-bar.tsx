import { Component, Element, Event, type EventEmitter, forceUpdate, Prop } from '@stencil/core';

/**
 * The bar at the top of a page or a panel.
 *
 * @slot cta - What the page is there for: one control before the heading.
 * @slot heading
 * @slot center-controls - Only in wide windows.
 * @slot right-controls
 */
@Component({ tag: 'vorno-app-bar', styleUrl: 'vorno-app-bar.css', shadow: true })
export class VornoAppBar {
  @Element() private readonly host!: HTMLVornoAppBarElement;

  @Prop() readonly backButtonLabel: string = 'Go back';
  @Prop() readonly closeButtonLabel: string = 'Close';
  @Prop() readonly showBackButton?: boolean;
  @Prop() readonly showCloseButton?: boolean;
  /** Two buttons that lead through a list. */
  @Prop() readonly showStepperControls?: boolean;
  @Prop() readonly stepDownButtonLabel: string = 'Next item';
  @Prop() readonly stepUpButtonLabel: string = 'Previous item';

  /** Like the others, with the click. */
  @Event() backButtonClick!: EventEmitter<MouseEvent>;
  @Event() closeButtonClick!: EventEmitter<MouseEvent>;
  @Event() stepDownButtonClick!: EventEmitter<MouseEvent>;
  @Event() stepUpButtonClick!: EventEmitter<MouseEvent>;

  private readonly observer = new MutationObserver(() => forceUpdate(this.host));

  connectedCallback() {
    this.observer.observe(this.host, { childList: true });
    forceUpdate(this.host);
  }

  disconnectedCallback() {
    this.observer.disconnect();
  }

  render() {
    const { showBackButton, showCloseButton, showStepperControls } = this;
    const hasNavigation = showBackButton || showCloseButton;
    return (
      <div class="app-bar">
        {(hasNavigation || showStepperControls) && (
          <div class="left-controls">
            {hasNavigation && (
              <div class="group">
                {showBackButton && button('arrow-back', this.backButtonLabel, this.backButtonClick)}
                {showCloseButton && button('close', this.closeButtonLabel, this.closeButtonClick)}
              </div>
            )}
            {showStepperControls && (
              <div class="group">
                {button('arrow-upward', this.stepUpButtonLabel, this.stepUpButtonClick)}
                {button('arrow-downward', this.stepDownButtonLabel, this.stepDownButtonClick)}
              </div>
            )}
          </div>
        )}
        <div class="cta" hidden={!this.host.querySelector(':scope > [slot="cta"]')}>
          <slot name="cta" />
        </div>
        <div class="heading">
          <slot name="heading" />
        </div>
        <div class="center-controls">
          <slot name="center-controls" />
        </div>
        <div class="right-controls">
          <slot name="right-controls" />
        </div>
      </div>
    );
  }
}

const button = (icon: string, label: string, clicked: EventEmitter<MouseEvent>) => (
  <vorno-button
    hideLabel
    icon={`<vorno-icon-${icon}></vorno-icon-${icon}>`}
    key={icon}
    label={label}
    onClick={(event) => clicked.emit(event)}
  />
);
