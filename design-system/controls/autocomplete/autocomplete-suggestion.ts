export interface AutocompleteSuggestion {
  id: string;
  /** What is shown, and what the field holds once it is picked. */
  label: string;
  disabled?: boolean;
}

export type GenerateSuggestions = (value?: string) => Promise<AutocompleteSuggestion[]>;
