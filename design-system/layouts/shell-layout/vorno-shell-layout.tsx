import { Component, Host, Method, Prop, State } from '@stencil/core';
import { getDeepActiveElement } from '../../foundation/dom/get-deep-active-element';
import { joinClassNames } from '../../foundation/join-class-names';
import { getDesktopMediaQuery } from '../../foundation/viewport/get-desktop-media-query';

/** As long as the animations in the style sheet. */
const COLLAPSING = 200;

/**
 * The outer frame of an app: a sidebar that can become narrow, and what it leads to. In narrower windows the sidebar is a
 * drawer, which its caller closes after a choice.
 *
 * @slot banner - Above everything else.
 * @slot logo-expanded - While the sidebar is wide.
 * @slot logo-collapsed - While it is narrow.
 * @slot tools - Above the navigation.
 * @slot main-navigation - `vorno-shell-navigation-item` elements.
 * @slot main - The page, as high as there is room.
 */
@Component({ tag: 'vorno-shell-layout', styleUrl: 'vorno-shell-layout.css', shadow: true })
export class VornoShellLayout {
  /** Leaves the sidebar out. */
  @Prop() readonly hideSidebar?: boolean;
  @Prop() readonly mainNavigationLabel: string = 'Main';
  @Prop() readonly sidebarToggleLabel: string = 'Toggle sidebar';

  @State() private collapsedSidebar = false;
  @State() private collapsing = false;
  @State() private sidebarHovered = false;

  private readonly desktop = getDesktopMediaQuery();
  private wasDesktop?: boolean;

  connectedCallback() {
    this.desktop.addEventListener('change', this.followWindow);
    if (this.desktop.matches !== this.wasDesktop) {
      this.followWindow();
    }
  }

  disconnectedCallback() {
    this.desktop.removeEventListener('change', this.followWindow);
  }

  @Method()
  async collapseSidebar(): Promise<void> {
    this.collapsedSidebar = true;
    this.collapsing = true;
    setTimeout(() => {
      this.collapsing = false;
      // It stays narrow until the pointer comes back.
      this.sidebarHovered = false;
    }, COLLAPSING);
  }

  @Method()
  async extendSidebar(): Promise<void> {
    if (!this.hideSidebar) {
      this.collapsedSidebar = false;
    }
  }

  render() {
    const { collapsedSidebar, collapsing, hideSidebar } = this;
    return (
      <Host>
        <div
          class={joinClassNames('shell-layout', {
            'shell-layout--collapsed': collapsedSidebar,
            'shell-layout--collapsing': collapsing,
            'shell-layout--without-sidebar': hideSidebar,
          })}
        >
          <div class="banner">
            <slot name="banner" />
          </div>
          <div
            class={joinClassNames('shell-layout__sidebar-wrapper', {
              'shell-layout__sidebar-wrapper--hovered': this.sidebarHovered,
            })}
            onClick={this.giveFocusUp}
            onMouseEnter={() => (this.sidebarHovered = matchMedia('(hover: hover)').matches)}
            onMouseLeave={() => (this.sidebarHovered = false)}
          >
            {!hideSidebar && this.sidebar()}
          </div>
          <main>
            <slot name="main" />
          </main>
          {!hideSidebar && (!collapsedSidebar || collapsing) && (
            <div class="backdrop" onClick={() => !collapsedSidebar && this.collapseSidebar()} />
          )}
        </div>
      </Host>
    );
  }

  private sidebar() {
    const direction = this.collapsedSidebar ? 'right' : 'left';
    return (
      <div class="sidebar">
        <div>
          <div class="logo-bar">
            <div class="logo-expanded">
              <slot name="logo-expanded" />
            </div>
            <div class="logo-collapsed">
              <slot name="logo-collapsed" />
            </div>
            <vorno-button
              class="toggle"
              hideLabel
              icon={`<vorno-icon-double-arrow-${direction}></vorno-icon-double-arrow-${direction}>`}
              label={this.sidebarToggleLabel}
              onClick={() => (this.collapsedSidebar ? this.extendSidebar() : this.collapseSidebar())}
              vornoAriaExpanded={`${!this.collapsedSidebar}`}
            />
          </div>
          <slot name="tools" />
        </div>
        <nav aria-label={this.mainNavigationLabel}>
          <slot name="main-navigation" />
        </nav>
      </div>
    );
  }

  private readonly followWindow = () => {
    this.wasDesktop = this.desktop.matches;
    void (this.desktop.matches ? this.extendSidebar() : this.collapseSidebar());
  };

  /** The narrow sidebar is wide while it has the focus: after a choice it makes room again. */
  private readonly giveFocusUp = () => {
    const innermost = getDeepActiveElement() as HTMLElement | null;
    // But nobody could write into a field without it.
    if (this.collapsedSidebar && !innermost?.matches(':read-write')) {
      (document.activeElement as HTMLElement | null)?.blur();
      innermost?.blur();
    }
  };
}
