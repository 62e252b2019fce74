/** What somebody searches for. Mails write names as "Novák, Emil"; the comma of "1,5" belongs to the number. */
export const searchWords = (term: string): string[] => term.split(/(?:\s|,(?!\d))+/).filter(Boolean);
