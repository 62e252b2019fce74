import {
  Component,
  Element,
  Event,
  type EventEmitter,
  forceUpdate,
  Method,
  Prop,
  State,
  Watch,
} from '@stencil/core';
import { joinClassNames } from '../../foundation/join-class-names';
import { isMobileViewport } from '../../foundation/viewport/is-mobile-viewport';
import { type AppLayoutView, VIEWS } from './app-layout-view';

/** As long as the animations in the style sheet. */
const TRANSITIONS: Partial<Record<string, number>> = { slides: 400, dialog: 300 };
const SIDEBAR_CLOSING = 300;

/**
 * The frame of an app: what there is, one of it, and details about that. Side by side in wide windows, one after the
 * other on a phone.
 *
 * @slot navigation-mobile-menu-button - The app's menu, before its name, unless the window is wide.
 * @slot navigation-controls - After the name of the app.
 * @slot navigation - A list to choose from.
 * @slot app-bar-mobile-menu-button - The app's menu again, where the navigation isn't in view.
 * @slot app-bar
 * @slot app-bar-controls
 * @slot banner
 * @slot content
 * @slot sidebar
 */
@Component({ tag: 'vorno-app-layout', styleUrl: 'vorno-app-layout.css', shadow: true })
export class VornoAppLayout {
  @Element() private readonly host!: HTMLVornoAppLayoutElement;

  @Prop() readonly appName?: string;
  @Prop() readonly backToNavigationViewButtonLabel: string = 'Back to navigation';
  /** The markup of an icon element, in place of the label. */
  @Prop() readonly ctaIcon?: string;
  /** Adds a floating button for the most important action. */
  @Prop() readonly ctaLabel?: string;
  @Prop() readonly navigationBackButtonLabel: string = 'Go back';
  @Prop() readonly navigationLabel?: string;
  @Prop() readonly showNavigationBackButton?: boolean;
  @Prop() readonly sidebarCloseButtonLabel: string = 'Close sidebar';
  @Prop() readonly sidebarHeading?: string;
  /** How one view follows another on a phone. */
  @Prop() readonly transitionStyle: 'slides' | 'dialog' | 'none' = 'slides';

  @State() private mobileView: AppLayoutView = 'navigation';
  @State() private sidebarActive = false;
  @State() private sidebarClosing = false;
  @State() private transitioningFrom?: AppLayoutView;
  @State() private transitioningTo?: AppLayoutView;

  @Event() ctaClick!: EventEmitter<MouseEvent>;
  /** Another view shows on a phone, after its animation. */
  @Event() mobileViewChange!: EventEmitter<AppLayoutView>;
  @Event() navigationBackButtonClick!: EventEmitter<MouseEvent>;
  /** The sidebar opens, or has closed. */
  @Event() sidebarToggle!: EventEmitter<boolean>;

  private transition?: ReturnType<typeof setTimeout>;
  private closing?: ReturnType<typeof setTimeout>;
  private readonly observer = new MutationObserver(() => forceUpdate(this.host));

  connectedCallback() {
    this.observer.observe(this.host, { childList: true });
    // Nobody has told of what came and went while it was on no page.
    forceUpdate(this.host);
  }

  componentWillLoad() {
    if (!this.has(this.mobileView)) {
      this.mobileView = 'body';
    }
  }

  disconnectedCallback() {
    this.observer.disconnect();
  }

  /** Nothing happens when the layout has no such view. */
  @Method()
  async changeMobileView(view: AppLayoutView, animate = true): Promise<void> {
    const current = this.transitioningTo ?? this.mobileView;
    if (view === current || !this.has(view)) {
      return;
    }
    if (!animate || !isMobileViewport()) {
      this.showView(view);
      return;
    }
    clearTimeout(this.transition);
    this.transitioningFrom = current;
    this.transitioningTo = view;
    this.transition = setTimeout(() => this.showView(view), TRANSITIONS[this.transitionStyle] ?? 0);
  }

  @Method()
  async showSidebar(): Promise<void> {
    if (!this.has('sidebar')) {
      return;
    }
    const wasActive = this.sidebarActive;
    this.sidebarActive = true;
    if (!wasActive || this.isSidebarOutOfView()) {
      void this.changeMobileView('sidebar');
    }
    if (!wasActive) {
      this.sidebarToggle.emit(true);
    }
  }

  @Method()
  async hideSidebar(): Promise<void> {
    if (!this.sidebarActive || !this.has('sidebar')) {
      return;
    }
    clearTimeout(this.closing);
    this.sidebarClosing = true;
    this.closing = setTimeout(
      () => {
        this.sidebarActive = false;
        this.sidebarClosing = false;
        // It may still be on its way into view.
        if (this.transitioningTo === 'sidebar') {
          this.endTransition();
        }
        void this.changeMobileView('body');
        this.sidebarToggle.emit(false);
      },
      isMobileViewport() ? 0 : SIDEBAR_CLOSING,
    );
  }

  @Method()
  async toggleSidebar(): Promise<void> {
    await (this.sidebarActive && !this.isSidebarOutOfView() ? this.hideSidebar() : this.showSidebar());
  }

  @Watch('mobileView')
  onViewChange() {
    if (this.mobileView === 'sidebar') {
      void this.showSidebar();
    }
  }

  render() {
    const { transitioningFrom, transitioningTo } = this;
    const mobileView = this.viewInPlace();
    const hasNavigation = this.has('navigation');
    return (
      <section aria-labelledby="app-name" class="document" role="document" tabindex={0}>
        <div
          class={joinClassNames('layout', `layout--transition-${this.transitionStyle}`, {
            'layout--has-cta': this.ctaLabel,
            'layout--has-navigation': hasNavigation,
            'layout--sidebar-shown': this.has('sidebar') && (this.sidebarActive || mobileView === 'sidebar'),
            'layout--sidebar-closing': this.sidebarClosing,
            'layout--goes-back':
              transitioningFrom &&
              transitioningTo &&
              VIEWS.indexOf(transitioningTo) < VIEWS.indexOf(transitioningFrom),
          })}
        >
          <header class={this.region('navigation', 'navigation-header')}>
            <slot name="navigation-mobile-menu-button" />
            {this.showNavigationBackButton && (
              <vorno-button
                hideLabel
                icon="<vorno-icon-arrow-back></vorno-icon-arrow-back>"
                label={this.navigationBackButtonLabel}
                onClick={(event) => this.navigationBackButtonClick.emit(event)}
              />
            )}
            <vorno-heading
              as="h1"
              class="heading"
              headingId="app-name"
              level={3}
              text={this.appName}
              truncate
            />
            <slot name="navigation-controls" />
          </header>
          <nav aria-label={this.navigationLabel} class={this.region('navigation', 'navigation')}>
            <slot name="navigation" />
          </nav>
          <section aria-labelledby="app-name" class={this.region('body', 'body')}>
            <header class="bar">
              <slot name="app-bar-mobile-menu-button" />
              {hasNavigation && (mobileView === 'body' || transitioningTo) && (
                <vorno-button
                  class="back-to-navigation"
                  hideLabel
                  icon={
                    this.transitionStyle === 'dialog'
                      ? '<vorno-icon-close></vorno-icon-close>'
                      : '<vorno-icon-arrow-back></vorno-icon-arrow-back>'
                  }
                  label={this.backToNavigationViewButtonLabel}
                  onClick={() => this.changeMobileView('navigation')}
                />
              )}
              <div class="app-bar">
                <slot name="app-bar" />
              </div>
              <slot name="app-bar-controls" />
            </header>
            <slot name="banner" />
            <div class="content">
              <slot name="content" />
            </div>
          </section>
          <aside aria-labelledby="sidebar-heading" class={this.region('sidebar', 'sidebar')}>
            <div class="bar">
              <vorno-button
                hideLabel
                icon="<vorno-icon-close></vorno-icon-close>"
                label={this.sidebarCloseButtonLabel}
                onClick={() => this.hideSidebar()}
              />
              <vorno-heading
                as="h3"
                class="heading"
                headingId="sidebar-heading"
                level={3}
                text={this.sidebarHeading}
                truncate
              />
            </div>
            <div class="sidebar-content">
              <slot name="sidebar" />
            </div>
          </aside>
          {this.ctaLabel && (
            <vorno-button
              class="cta"
              hideLabel={!!this.ctaIcon}
              icon={this.ctaIcon}
              intent="primary"
              label={this.ctaLabel}
              onClick={(event) => this.ctaClick.emit(event)}
              variant="floating"
            />
          )}
        </div>
      </section>
    );
  }

  /** The classes of a region: which of them are in view on a phone, and which lies on top while one follows another. */
  private region(view: AppLayoutView, name: string) {
    const { transitioningFrom: from, transitioningTo: to } = this;
    const moving = from && to && from !== to ? [from, to] : [];
    // Between those two there is nothing to see: the body would lie in between.
    const isMoving = moving.includes('body');
    const upper = moving.includes('sidebar') ? 'sidebar' : 'body';
    return joinClassNames('region', name, {
      'region--in-view': isMoving ? moving.includes(view) : view === this.viewInPlace(),
      'region--upper': isMoving && view === upper,
      'region--lower': isMoving && moving.includes(view) && view !== upper,
    });
  }

  /** Open since the window was wide, or on its way into view. */
  private isSidebarOutOfView(): boolean {
    return isMobileViewport() && this.mobileView !== 'sidebar';
  }

  /** A phone would show nothing while the content of its view is away. */
  private viewInPlace(): AppLayoutView {
    return this.has(this.mobileView) ? this.mobileView : 'body';
  }

  private has(view: AppLayoutView): boolean {
    return view === 'body' || !!this.host.querySelector(`:scope > [slot="${view}"]`);
  }

  private showView(view: AppLayoutView) {
    this.endTransition();
    // Whoever turns back on the way has changed nothing.
    if (view !== this.mobileView) {
      this.mobileView = view;
      this.mobileViewChange.emit(view);
    }
  }

  private endTransition() {
    clearTimeout(this.transition);
    this.transitioningFrom = undefined;
    this.transitioningTo = undefined;
  }
}
