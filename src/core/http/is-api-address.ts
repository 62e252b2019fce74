/** Whether a request goes to this tenant's API. Only those may carry the access token. */
export function isApiAddress(address: string): boolean {
  const { origin, pathname } = new URL(address, document.baseURI);
  // Not just anywhere: the renewal of the token would wait for itself where a host or tenant is called "api…".
  return origin === location.origin && pathname.startsWith('/api/');
}
