import { Component, Element, Event, type EventEmitter, Listen, Method, Prop, State } from '@stencil/core';
import { joinClassNames } from '../../foundation/join-class-names';
import { isMobileViewport } from '../../foundation/viewport/is-mobile-viewport';

/**
 * The frame of an administration's pages. On a phone, its navigation is a drawer.
 *
 * @slot navigation - `vorno-tree-navigation-item` elements.
 * @slot user - At the bottom of the sidebar.
 * @slot content
 * @slot overlays - Dialogs and the like.
 */
@Component({ tag: 'vorno-console-layout', styleUrl: 'vorno-console-layout.css', shadow: true })
export class VornoConsoleLayout {
  @Element() private readonly host!: HTMLVornoConsoleLayoutElement;

  @Prop() readonly appName?: string;
  @Prop() readonly backButonLabel: string = 'Back';
  @Prop() readonly heading?: string;
  @Prop() readonly helpButonLabel: string = 'Help';
  @Prop() readonly hideNavigationButtonLabel: string = 'Hide main navigation';
  /** Beside the logo. */
  @Prop() readonly logoText: string = 'Admin';
  @Prop() readonly navigationLabel: string = 'Main';
  @Prop() readonly showBackButton?: boolean;
  @Prop() readonly showHelpButton?: boolean;
  @Prop() readonly showNavigationButtonLabel: string = 'Show main navigation';
  @Prop() readonly subheading?: string;

  @State() private isMobile = false;
  @State() private sidebarActive = false;

  @Event() backButtonClick!: EventEmitter<MouseEvent>;
  @Event() helpButtonClick!: EventEmitter<MouseEvent>;

  private menuButton!: HTMLElement;
  private overlays!: HTMLElement;
  private sidebar!: HTMLElement;

  connectedCallback() {
    this.onWindowResize();
  }

  @Listen('resize', { target: 'window' })
  onWindowResize() {
    this.isMobile = isMobileViewport();
    this.sidebarActive = !this.isMobile;
  }

  @Method()
  async toggleSidebar(): Promise<void> {
    await (this.sidebarActive ? this.hideSidebar() : this.showSidebar());
  }

  /** On a phone, the first entry of the navigation gets the focus. */
  @Method()
  async showSidebar(): Promise<void> {
    if (!this.sidebarActive) {
      this.sidebarActive = true;
      this.sidebar.inert = false;
      if (this.isMobile) {
        this.host.querySelector('vorno-tree-navigation-item')?.focus({ preventScroll: true });
      }
    }
  }

  @Method()
  async hideSidebar(): Promise<void> {
    this.sidebarActive = false;
  }

  render() {
    const { sidebarActive } = this;
    const isHidden = this.isMobile && !sidebarActive;
    return (
      <div
        class={joinClassNames('console-layout', { 'console-layout--sidebar-active': sidebarActive })}
        onClick={this.onClick}
        onKeyDown={this.onKeyDown}
      >
        <div
          aria-hidden={`${isHidden}`}
          class="sidebar"
          inert={isHidden}
          ref={(sidebar) => (this.sidebar = sidebar ?? this.sidebar)}
        >
          <div class="logo">
            <svg aria-hidden="true" height="26" viewBox="0 0 16 26" width="16">
              <path class="logo__front" d="M0 4 8 0v18l-8 4z" />
              <path class="logo__back" d="m8 8 8-4v18l-8 4z" />
            </svg>
            <vorno-text weight="medium">{this.logoText}</vorno-text>
          </div>
          <nav aria-label={this.navigationLabel}>
            <slot name="navigation" />
          </nav>
          <div class="user">
            <slot name="user" />
          </div>
        </div>
        <main aria-labelledby="app-name">
          <header class="app-bar">
            <vorno-button
              class="menu-button"
              hideLabel
              icon={
                sidebarActive
                  ? '<vorno-icon-close></vorno-icon-close>'
                  : '<vorno-icon-menu></vorno-icon-menu>'
              }
              label={sidebarActive ? this.hideNavigationButtonLabel : this.showNavigationButtonLabel}
              onClick={() => this.toggleSidebar()}
              ref={(button) => (this.menuButton = button ?? this.menuButton)}
              vornoAriaExpanded={`${sidebarActive}`}
            />
            <vorno-heading
              as="h1"
              class="app-name"
              headingId="app-name"
              level={4}
              text={this.appName}
              truncate
            />
            {this.showHelpButton && (
              <vorno-button
                hideLabel
                icon="<vorno-icon-help></vorno-icon-help>"
                label={this.helpButonLabel}
                onClick={(event) => this.helpButtonClick.emit(event)}
              />
            )}
          </header>
          <section aria-labelledby="heading">
            <header class="page-header">
              {this.showBackButton && (
                <vorno-button
                  hideLabel
                  icon="<vorno-icon-arrow-back></vorno-icon-arrow-back>"
                  label={this.backButonLabel}
                  onClick={(event) => this.backButtonClick.emit(event)}
                />
              )}
              <div class="headings">
                <vorno-heading as="h2" headingId="heading" level={1} text={this.heading} />
                {this.subheading && <vorno-text color="subdued">{this.subheading}</vorno-text>}
              </div>
            </header>
            <div class="content">
              <slot name="content" />
            </div>
          </section>
          <div ref={(overlays) => (this.overlays = overlays ?? this.overlays)}>
            <slot name="overlays" />
          </div>
        </main>
      </div>
    );
  }

  private readonly onClick = (event: MouseEvent) => {
    const path = event.composedPath();
    if (![this.sidebar, this.menuButton, this.overlays].some((part) => path.includes(part))) {
      void this.hideSidebar();
    }
  };

  private readonly onKeyDown = ({ code }: KeyboardEvent) => {
    if (code === 'Escape') {
      void this.hideSidebar();
    }
  };
}
