export interface ThemeChangeEventData {
  /** `dark` is dark, every other theme is light. */
  activeTheme: string;
  /** What the person has chosen; without it, the operating system decides. */
  preferredTheme?: string;
}
