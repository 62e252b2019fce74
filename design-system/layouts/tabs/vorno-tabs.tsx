import {
  Component,
  Element,
  Event,
  type EventEmitter,
  forceUpdate,
  Method,
  Prop,
  State,
} from '@stencil/core';
import { holdContent } from '../../foundation/dom/content-place';
import { indexByArrow } from '../../foundation/dom/index-by-arrow';
import { joinClassNames } from '../../foundation/join-class-names';

const KEYS = ['ArrowLeft', 'ArrowRight'];
const PEEK = 32;

/**
 * Panels of which one shows, below a row of tabs that lead from one to the other.
 *
 * @slot - The panels: `vorno-tab` elements.
 */
@Component({ tag: 'vorno-tabs', styleUrl: 'vorno-tabs.css', scoped: true })
export class VornoTabs {
  @Element() private readonly host!: HTMLVornoTabsElement;

  /** The `tabId` of the panel that shows at first; without it, the first one does. */
  @Prop() readonly initialTab?: string;
  /** Names the row of tabs. */
  @Prop() readonly label?: string;

  @State() private tabs: HTMLVornoTabElement[] = [];
  @State() private activeTab?: string;

  /** Another panel shows: the first one at the beginning, too. */
  @Event() tabActivated!: EventEmitter<HTMLVornoTabElement>;

  private readonly holdContent = holdContent(this.host);
  private tabList!: HTMLElement;
  private readonly observer = new MutationObserver((changes) => {
    this.collectTabs();
    if (changes.some(({ target, type }) => type === 'attributes' && this.tabs.includes(target as never))) {
      forceUpdate(this.host);
    }
  });

  private width = 0;
  /** In a dialog, tabs have no width until it opens. */
  private readonly sizeObserver = new ResizeObserver(() => {
    if (this.host.clientWidth !== this.width) {
      this.width = this.host.clientWidth;
      this.revealActiveTab();
    }
  });

  connectedCallback() {
    this.observer.observe(this.host, { attributeFilter: ['id', 'label'], childList: true, subtree: true });
    this.sizeObserver.observe(this.host);
    this.collectTabs();
  }

  componentDidRender() {
    this.revealActiveTab();
  }

  disconnectedCallback() {
    this.observer.disconnect();
    this.sizeObserver.disconnect();
  }

  /** Shows the panel with this `tabId`; none, when there is none. */
  @Method()
  async activateTab(tabId: string): Promise<void> {
    if (tabId === this.activeTab) {
      return;
    }
    this.activeTab = tabId;
    const active = this.showActivePanel();
    if (active) {
      this.tabActivated.emit(active);
    }
  }

  render() {
    return [
      <div
        aria-label={this.label}
        class="tabs"
        onKeyDown={this.onKeyDown}
        ref={(tabList) => (this.tabList = tabList ?? this.tabList)}
        role="tablist"
      >
        {this.tabs.map(({ label, tabId = '' }) => {
          const isActive = tabId === this.activeTab;
          return (
            <button
              aria-controls={tabId}
              aria-selected={`${isActive}`}
              class={joinClassNames('tabs__tab', { 'tabs__tab--active': isActive })}
              id={`tab-${tabId}`}
              onClick={() => this.activateTab(tabId)}
              role="tab"
              tabindex={isActive ? 0 : -1}
              type="button"
            >
              {label}
            </button>
          );
        })}
      </div>,
      <div class="tabs__panels" ref={this.holdContent} />,
    ];
  }

  /** Brings it into view, with a piece of its neighbours: what is next can be seen and reached. */
  private revealActiveTab() {
    const active = this.tabList?.querySelector<HTMLElement>('.tabs__tab--active');
    if (active) {
      const { clientWidth, scrollLeft } = this.tabList;
      const start = active.offsetLeft - PEEK;
      const end = active.offsetLeft + active.offsetWidth + PEEK - clientWidth;
      this.tabList.scrollLeft = Math.min(Math.max(scrollLeft, end), start);
    }
  }

  /** Also those that come later, but not those of tabs inside a panel. When the active one has gone, another one shows. */
  private collectTabs() {
    const tabs = [...this.host.querySelectorAll('vorno-tab')].filter(
      (tab) => tab.closest('vorno-tabs') === this.host,
    );
    const areSame = tabs.length === this.tabs.length && tabs.every((tab, index) => tab === this.tabs[index]);
    // Panels may get their ids after they have come, and others when a page uses them again.
    const isOther = tabs.some(({ active, tabId }) => active && tabId !== this.activeTab);
    if (areSame && this.activeTab !== undefined && !isOther) {
      return;
    }
    this.tabs = tabs;
    if (!this.showActivePanel()) {
      const { tabId } = tabs.find((tab) => tab.tabId === this.initialTab) ?? tabs[0] ?? {};
      this.activeTab = undefined;
      if (tabId !== undefined) {
        void this.activateTab(tabId);
      }
    }
  }

  /** It may be another one than before, put in for it with the same `tabId`. */
  private showActivePanel() {
    const active = this.tabs.find(({ tabId }) => tabId !== undefined && tabId === this.activeTab);
    for (const tab of this.tabs) {
      tab.active = tab === active;
    }
    return active;
  }

  private readonly onKeyDown = (event: KeyboardEvent) => {
    if (!KEYS.includes(event.code)) {
      return;
    }
    event.preventDefault();
    const active = this.tabs.findIndex(({ tabId }) => tabId === this.activeTab);
    const next = active < 0 ? 0 : (indexByArrow(event, active, this.tabs.length) ?? active);
    void this.activateTab(this.tabs[next]?.tabId ?? '');
    requestAnimationFrame(() => this.tabList.querySelector<HTMLElement>('.tabs__tab--active')?.focus());
  };
}
