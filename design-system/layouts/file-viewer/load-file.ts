/** An answer that is no success holds no file. */
export async function loadFile(address: string, signal?: AbortSignal): Promise<Response> {
  const response = await fetch(address, { signal });
  if (!response.ok) {
    throw new Error(`${address} was answered with ${response.status}`);
  }
  return response;
}
