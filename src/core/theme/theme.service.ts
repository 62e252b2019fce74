import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { environmentCookies } from '@kavo/platform/environment/cookies';
import { endpoints } from '@kavo/platform/environment/endpoints';
import { firstValueFrom } from 'rxjs';
import { reportError } from '../error-reporting/error-reporting';
import { type ThemeColors, type ThemeConfig } from './theme-config';

const DARK = 'dark-theme';
const DARK_ON_SCREEN = 'dark-on-screen';
const CHANGING = 'transition-on';
const LIGHT_TEXT_OPACITY = 0.26;
const ONE_YEAR = 31_536_000;
const KEPT_THEME = 'theme';
/** In milliseconds. */
const LONGEST_WAIT = 2000;

/** The tenant's colours and the dark mode. */
@Injectable({ providedIn: 'root' })
export class ThemeService {
  private readonly http = inject(HttpClient);
  private readonly root = document.documentElement;

  constructor() {
    // Paper is white.
    const { classList } = this.root;
    addEventListener('beforeprint', () => classList.replace(DARK, DARK_ON_SCREEN));
    addEventListener('afterprint', () => classList.replace(DARK_ON_SCREEN, DARK));
  }

  /**
   * The start of the app waits for this, but on the first visit only: later the colours of the last one are there at
   * once, and new ones follow. Without the theme file, or until a late one comes, the default colours stay.
   */
  async initTheme(): Promise<void> {
    this.root.classList.toggle(DARK, environmentCookies.cookieDarkModeEnabled);
    const loading = this.loadTheme();
    if (!ThemeService.showKept()) {
      await Promise.race([loading, new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT))]);
    }
  }

  toggleDarkTheme(): void {
    this.root.classList.add(CHANGING);
    const isDark = this.root.classList.toggle(DARK);
    document.cookie = `kavo_dark_mode_enabled=${isDark}; path=/; max-age=${ONE_YEAR}`;
    setTimeout(() => this.root.classList.remove(CHANGING), 1000);
  }

  private async loadTheme(): Promise<void> {
    try {
      const theme = this.http.get<ThemeConfig>(`${endpoints.themeAssets}/config.json`);
      const config = await firstValueFrom(theme, { defaultValue: {} });
      ThemeService.handleConfigJSON(config);
      localStorage.setItem(KEPT_THEME, JSON.stringify(config));
    } catch (error) {
      reportError(error);
    }
  }

  /** False where none is kept. Other applications on the same host may have a "theme" too, which says nothing to this one. */
  private static showKept(): boolean {
    try {
      const kept = JSON.parse(localStorage.getItem(KEPT_THEME) ?? 'null') as ThemeConfig | null;
      ThemeService.handleConfigJSON(kept ?? {});
      return !!kept;
    } catch {
      return false;
    }
  }

  static handleConfigJSON({ colors }: ThemeConfig): void {
    if (colors) {
      ThemeService.updateColorTheme(colors);
    }
  }

  static updateColorTheme(colors: ThemeColors): void {
    for (const group of ['primary', 'secondary'] as const) {
      const color = colors[group] ?? {};
      const text = color.text || color.top;
      const property = `--theme-color-${group}`;
      ThemeService.setCssProperty(property, color.default || color.top);
      ThemeService.setCssProperty(`${property}-text`, text);
      ThemeService.setCssProperty(
        `${property}-text-light`,
        text && ThemeService.hexToRGB(text, LIGHT_TEXT_OPACITY),
      );
      ThemeService.setCssProperty(`${property}-contrast`, color.contrast || '#FFFFFF');
    }
  }

  static setCssProperty(name: string, value: string | undefined): void {
    if (value) {
      document.documentElement.style.setProperty(name, value);
    }
  }

  static hexToRGB(color: string, opacity?: number): string {
    const channels = [1, 3, 5].map((start) => Number.parseInt(color.slice(start, start + 2), 16)).join(', ');
    return opacity ? `rgba(${channels}, ${opacity})` : `rgb(${channels})`;
  }
}
