import { Component, Event, type EventEmitter, Host, Method, Prop, Watch } from '@stencil/core';
import { applyTenantColors } from './tenant-colors';
import { type ThemeChangeEventData } from './theme-change-event-data';
import { type ThemeProviderConfig } from './theme-provider-config';

const PREFERRED_THEME = 'vorno-preferred-theme';

/** Switches the page between light and dark, and lays a tenant's colours over those of the kit. */
@Component({ tag: 'vorno-theme-provider', styleUrl: 'vorno-theme-provider.css', scoped: true })
export class VornoThemeProvider {
  @Prop() readonly config?: ThemeProviderConfig;

  /** The theme in force or the preferred theme is another one; sent once at the start, too. */
  @Event() readonly themeChange!: EventEmitter<ThemeChangeEventData>;

  private readonly systemIsDark = matchMedia('(prefers-color-scheme: dark)');
  private lastChange?: ThemeChangeEventData;

  connectedCallback() {
    this.systemIsDark.addEventListener('change', this.applyTheme);
    this.applyTheme();
  }

  disconnectedCallback() {
    this.systemIsDark.removeEventListener('change', this.applyTheme);
  }

  @Watch('config')
  watchConfig(_: ThemeProviderConfig | undefined, previous: ThemeProviderConfig | undefined) {
    applyTenantColors(rootElement(previous));
    this.applyTheme();
  }

  /** The theme that the page shows, also when another tab has stored a new preference since. */
  @Method()
  async getActiveTheme(): Promise<string> {
    return this.lastChange!.activeTheme;
  }

  @Method()
  async getPreferredTheme(): Promise<string | undefined> {
    return this.theme().preferredTheme;
  }

  @Method()
  async setPreferredTheme(theme: string): Promise<void> {
    this.storage()?.setItem(PREFERRED_THEME, theme);
    this.applyTheme();
  }

  /** Lets the operating system decide again. */
  @Method()
  async resetPreferredTheme(): Promise<void> {
    this.storage()?.removeItem(PREFERRED_THEME);
    this.applyTheme();
  }

  render() {
    return <Host />;
  }

  private readonly applyTheme = () => {
    const theme = this.theme();
    const isDark = theme.activeTheme === 'dark';
    document.documentElement.classList.toggle('theme-dark', isDark);
    document.documentElement.classList.toggle('theme-light', !isDark);
    applyTenantColors(rootElement(this.config), this.config?.tenantColors, isDark);

    if (
      theme.activeTheme !== this.lastChange?.activeTheme ||
      theme.preferredTheme !== this.lastChange.preferredTheme
    ) {
      this.lastChange = theme;
      this.themeChange.emit(theme);
    }
  };

  private theme(): ThemeChangeEventData {
    const preferredTheme = this.storage()?.getItem(PREFERRED_THEME) || undefined;
    return { activeTheme: preferredTheme ?? (this.systemIsDark.matches ? 'dark' : 'light'), preferredTheme };
  }

  private storage() {
    try {
      return this.config?.storage ?? localStorage;
    } catch {
      // The browser keeps the page from storing anything.
      return undefined;
    }
  }
}

function rootElement(config?: ThemeProviderConfig): HTMLElement {
  return config?.rootElement ?? document.documentElement;
}
