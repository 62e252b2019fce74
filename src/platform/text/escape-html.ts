const entities: Record<string, string> = {
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&apos;',
  '&': '&amp;',
};

export function escapeHtml(value: unknown): string {
  return typeof value === 'string' ? value.replace(/[<>"'&]/g, (character) => entities[character] ?? '') : '';
}
