const SCHEMES = ['http:', 'https:', 'mailto:', 'tel:', 'sms:'];

/** The address that a link of a stored document may lead to; nothing for scripts and for what is no address. */
export function linkAddress(value: unknown): string | undefined {
  const address = String(value).trim();
  const url = URL.canParse(address) ? new URL(address) : undefined;
  if (url && SCHEMES.includes(url.protocol)) {
    return address;
  }
  // A host without a scheme; its port makes it look like one.
  return /^[\w-]+(\.[\w-]+)+(:\d+)?([/?#]|$)/.test(address) ? `http://${address}` : undefined;
}
