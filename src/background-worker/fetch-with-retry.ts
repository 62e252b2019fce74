type Repetition = { attempts: number; pause: number };

/** Repeats a request until the server answers; an answer with an error status is an answer too. */
export async function fetchWithRetry(
  url: string,
  request: RequestInit,
  { attempts, pause }: Repetition = { attempts: 50, pause: 250 },
): Promise<Response> {
  for (let attempt = 1; ; attempt++) {
    try {
      return await fetch(url, request);
    } catch (error) {
      if (attempt >= attempts) {
        throw error;
      }
      await new Promise((resolve) => setTimeout(resolve, pause));
    }
  }
}
