/** Whether a request goes to this tenant's API. Only those may carry the access token. */
export function isApiAddress(address: string): boolean {
  return new URL(address, document.baseURI).origin === location.origin && address.includes('/api');
}
