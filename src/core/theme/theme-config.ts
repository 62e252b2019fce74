/** One of the tenant's colour groups; each colour is "#" and six hexadecimal digits. */
export interface ThemeColor {
  default?: string;
  top?: string;
  text?: string;
  contrast?: string;
}

export interface ThemeColors {
  primary: ThemeColor;
  secondary: ThemeColor;
}

export interface ThemeConfig {
  colors?: ThemeColors;
}
